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

    /// <param name="isPlayer">Whether the listener plays on the service, so that they know its address.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Whoever_listens_at_the_address_of_an_ended_service_learns_no_secret(bool isPlayer)
    {
        var key = $"0123456789abcdef0123456789abcdef{ServiceSignature.FingerprintOf(ServiceSignature.NewPrivateKey())}";
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var heard = Task.Run(async () =>
        {
            using var connection = await stranger.AcceptTcpClientAsync();
            var bytes = new byte[10_000];
            var length = await connection.GetStream().ReadAsync(bytes);
            var request = Encoding.ASCII.GetString(bytes, 0, length);
            var question = request.Split('/', ' ')[3];
            await connection.GetStream().WriteAsync(isPlayer ? ServiceSignature.Sign(ServiceSignature.NewPrivateKey(), question) : new byte[500]);
            return request;
        });

        var address = $"http://{stranger.LocalEndpoint}/{key}/{SaveReport.ROUTE}/{SaveReport.CHECK}";
        await Assert.ThrowsAsync<HttpRequestException>(() => m_web.PostAsync(address, new StringContent("the device's id")));

        Assert.Matches($"^GET /{ServiceAddress.PROOF}/[0-9A-F]{{32}} HTTP/1.1\r\nHost: service\r\n\r\n$", await heard);
    }
}
