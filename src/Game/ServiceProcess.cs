using System.Diagnostics;
using MORV.Shared;
using Platform.Networking;

namespace MORV.Game;

/// <summary>The process of the game service. It starts and ends with the game, and is restarted if it crashes.</summary>
public sealed class ServiceProcess : IDisposable
{
    /// <summary>A service that crashes more often than this will go on crashing. The game then reports the lost connection.</summary>
    private const int MAX_RESTARTS = 5;

    private const string PRIVATE = "--private";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ServiceProcess));

    /// <summary>How long the service may take to shut down. It needs a fraction of a second, but longer on a busy machine.</summary>
    private static readonly TimeSpan sm_timeToFinish = TimeSpan.FromSeconds(10);

    private readonly Lock m_lock = new();
    private readonly List<string> m_arguments;
    private readonly Task<string?> m_address;

    /// <summary>Each start of a service on a port gets the same one, so that the games recognise it.</summary>
    private string? m_privateKey;

    private Process m_process;
    private bool m_isDisposed;

    /// <summary>Starts the service without waiting for it, so that it gets ready while the window opens.</summary>
    /// <param name="isShared">Whether other games can use the service, too.</param>
    public ServiceProcess(string contentFolder, string artFolder, string dataFolder, int? seed = null, bool developer = false, bool isShared = false)
    {
        m_arguments = ["--content", contentFolder, "--art", artFolder, "--data", Path.Combine(dataFolder, "service")];
        if (seed is not null)
            m_arguments.AddRange("--seed", $"{seed}");
        if (developer)
            m_arguments.Add("--developer");
        if (!isShared)
            m_arguments.Add(PRIVATE);

        m_process = Start(address: null);
        m_address = ReadAddress();
        _ = Watch();
    }

    /// <summary>The service's address. Waits until it is listening; null if it didn't start, which it has reported on standard error.</summary>
    public string? Address => m_address.Result;

    [PublicAPI("for tests")] public int ProcessID => m_process.Id;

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
        // Both programs are in sibling folders: Game/release and Service/release.
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        var program = Path.Combine(own.Parent!.Parent!.FullName, "Service", own.Name, OperatingSystem.IsWindows() ? "Service.exe" : "Service");
        var start = new ProcessStartInfo(program, m_arguments) { RedirectStandardInput = true, RedirectStandardOutput = true };
        start.Environment[ServiceRoutes.ADDRESS_VARIABLE] = address;
        if (!m_arguments.Contains(PRIVATE))
            start.Environment[ServiceRoutes.PRIVATE_KEY_VARIABLE] = m_privateKey ??= ServiceSignature.NewPrivateKey();
        return Process.Start(start)!;
    }

    private async Task<string?> ReadAddress()
    {
        var address = await m_process.StandardOutput.ReadLineAsync();
        if (address is null && m_arguments.Remove(PRIVATE))
        {
            // There may be no room for a socket file. On a port the service can at least tell the player that the disk is full.
            lock (m_lock)
            {
                if (m_isDisposed)
                    return null;
                m_process = Start(address: null);
            }
            address = await m_process.StandardOutput.ReadLineAsync();
        }
        if (address is not null)
            _ = Task.Run(() => WarmUp(address));
        return address;
    }

    /// <summary>PERF: the very first request takes both programs a tenth of a second, so this one is sent while the window opens.</summary>
    private static async Task WarmUp(string address)
    {
        try
        {
            using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false, ConnectCallback = ServiceConnection.Open });
            using var form = new FormUrlEncodedContent([new("greeting", "")]);
            using var answer = await web.PostAsync($"{address}/{ServiceRoutes.CONTENT}/{ServiceRoutes.PROBE_FILE}", form);
        }
        catch (HttpRequestException)
        {
            // The game will try again, and tell the player if that fails.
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
