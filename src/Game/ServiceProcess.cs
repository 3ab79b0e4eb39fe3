using System.Diagnostics;
using MORV.Shared;

namespace MORV.Game;

/// <summary>The game service's process: started with the game, started again if it dies, ended with the game.</summary>
public sealed class ServiceProcess : IDisposable
{
    /// <summary>A service that dies more often than this will go on dying; the game then tells of the lost connection.</summary>
    private const int MAX_RESTARTS = 5;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ServiceProcess));

    /// <summary>It needs a fraction of a second, but a busy machine may keep it waiting.</summary>
    private static readonly TimeSpan sm_timeToFinish = TimeSpan.FromSeconds(10);

    private readonly Lock m_lock = new();
    private readonly List<string> m_arguments;
    private readonly Task<string?> m_address;
    private Process m_process;
    private bool m_isDisposed;

    /// <summary>Returns at once: the service gets ready while the window opens.</summary>
    public ServiceProcess(string contentFolder, string artFolder, string dataFolder, int? seed = null, bool developer = false)
    {
        m_arguments = ["--content", contentFolder, "--art", artFolder, "--data", Path.Combine(dataFolder, "service")];
        if (seed is not null)
            m_arguments.AddRange("--seed", $"{seed}");
        if (developer)
            m_arguments.Add("--developer");

        m_process = Start(address: null);
        m_address = ReadAddress();
        _ = Watch();
    }

    /// <summary>Waits until the service listens. Null: it didn't start, and has said why on standard error.</summary>
    public string? Address => m_address.Result;

    public int ProcessID => m_process.Id;

    public void Dispose()
    {
        lock (m_lock)
            m_isDisposed = true;
        m_process.StandardInput.Close();
        if (m_process.WaitForExit(sm_timeToFinish))
            return;
        m_process.Kill();
        m_process.WaitForExit();
    }

    private Process Start(string? address)
    {
        // The two programs lie side by side: Game/release and Service/release.
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        var program = Path.Combine(own.Parent!.Parent!.FullName, "Service", own.Name, OperatingSystem.IsWindows() ? "Service.exe" : "Service");
        var start = new ProcessStartInfo(program, m_arguments) { RedirectStandardInput = true, RedirectStandardOutput = true };
        start.Environment[ServiceRoutes.ADDRESS_VARIABLE] = address;
        return Process.Start(start)!;
    }

    private async Task<string?> ReadAddress()
    {
        var address = await m_process.StandardOutput.ReadLineAsync();
        if (address is not null)
            _ = Task.Run(() => WarmUp(address));
        return address;
    }

    /// <summary>PERF: the first request of all takes both programs a tenth of a second. This one is under way while the window opens.</summary>
    private static async Task WarmUp(string address)
    {
        try
        {
            using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false });
            using var form = new FormUrlEncodedContent([new("greeting", "")]);
            using var answer = await web.PostAsync($"{address}/{ServiceRoutes.CONTENT}/{ServiceRoutes.PROBE_FILE}", form);
        }
        catch (HttpRequestException)
        {
            // The game asks again, and tells the player.
        }
    }

    private async Task Watch()
    {
        if (await m_address is not { } address)
            return;
        for (var restarts = 0; restarts < MAX_RESTARTS; restarts++)
        {
            await m_process.WaitForExitAsync();
            lock (m_lock)
            {
                if (m_isDisposed)
                    return;
                sm_log.Warning($"The game service ended with code {m_process.ExitCode}; starting it again.");
                m_process.Dispose();
                m_process = Start(address);
            }
        }
    }
}
