using System.Net;
using System.Net.Sockets;
using System.Text;
using Platform.Networking;

namespace MORV.Tests;

public sealed class ServiceConnectionTests : IDisposable
{
    private readonly HttpClient m_web = new(new SocketsHttpHandler { UseProxy = false, ConnectCallback = ServiceConnection.Open });

    public void Dispose() => m_web.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task The_game_reaches_its_service_at_the_same_address_after_a_restart(bool isPrivate)
    {
        using var rig = new ServiceRig(adjust: options => options with { IsPrivate = isPrivate });
        var probe = $"{rig.Address}/{ServiceRoutes.CONTENT}/{ServiceRoutes.PROBE_FILE}";
        Assert.StartsWith(ServiceRoutes.PROBE_MARKER, await m_web.GetStringAsync(probe));

        rig.Restart();

        Assert.StartsWith(ServiceRoutes.PROBE_MARKER, await m_web.GetStringAsync(probe));
    }

    [Theory]
    [InlineData("")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 64\r\n\r\n0000000000000000000000000000000000000000000000000000000000000000")]
    public async Task Whoever_listens_at_the_address_of_an_ended_service_learns_no_secret(string answer)
    {
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var heard = Task.Run(async () =>
        {
            using var connection = await stranger.AcceptTcpClientAsync();
            var bytes = new byte[10_000];
            var length = await connection.GetStream().ReadAsync(bytes);
            await connection.GetStream().WriteAsync(Encoding.ASCII.GetBytes(answer));
            return Encoding.ASCII.GetString(bytes, 0, length);
        });

        var address = $"http://{stranger.LocalEndpoint}/0123456789abcdef0123456789abcdef/{SaveReport.ROUTE}/{SaveReport.CHECK}";
        await Assert.ThrowsAsync<HttpRequestException>(() => m_web.PostAsync(address, new StringContent("the device's id")));

        Assert.Matches($"^GET /{ServiceAddress.PROOF}/[0-9A-F]{{32}} HTTP/1.1\r\nHost: service\r\n\r\n$", await heard);
    }
}
