using System.Diagnostics;
using MORV.Game;
using MORV.Shared;
using Platform.Networking;

namespace MORV.Tests;

public sealed class ServiceProcessTests : IDisposable
{
    private readonly DirectoryInfo m_data = Directory.CreateTempSubdirectory("morv-");

    public void Dispose() => m_data.Delete(recursive: true);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_killed_service_restarts_at_its_address_with_all_data_that_it_had_confirmed(bool isShared)
    {
        using var service = new ServiceProcess(Repository.Content, Repository.Art, m_data.FullName, isShared: isShared);
        Assert.Contains("\"firstLogin\":\"true\"", await LogIn(service.Address!));

        var killed = Process.GetProcessById(service.ProcessID);
        killed.Kill();
        await killed.WaitForExitAsync();

        Assert.Contains("\"firstLogin\":\"false\"", await LogIn(service.Address!));
    }

    [Fact]
    public async Task A_second_game_on_the_same_data_gets_no_save_and_a_service_ends_with_its_game()
    {
        using var first = new ServiceProcess(Repository.Content, Repository.Art, m_data.FullName);
        Assert.NotNull(first.Address);
        var process = Process.GetProcessById(first.ProcessID);

        using (var second = new ServiceProcess(Repository.Content, Repository.Art, m_data.FullName))
            Assert.Contains(nameof(SaveFault.AlreadyRunning), await LogIn(second.Address!));
        first.Dispose();

        Assert.True(process.HasExited);
        Assert.False(File.Exists(Path.Combine(m_data.FullName, "service", "Service.db-wal")), "it didn't end by itself");
    }

    private static async Task<string> LogIn(string address)
    {
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false, ConnectCallback = ServiceConnection.Open });
        var form = new Dictionary<string, string> { ["deviceId"] = "the device of this test", ["authenticator"] = "ANONYMOUS" };
        for (var attempt = 0; ; attempt++)
        {
            try
            {
                using var answer = await web.PostAsync(
                    $"{address}/mobile/rest/external/AuthService/loginV2", new FormUrlEncodedContent(form));
                return await answer.Content.ReadAsStringAsync();
            }
            catch (HttpRequestException) when (attempt < 300)
            {
                await Task.Delay(100);
            }
        }
    }
}
