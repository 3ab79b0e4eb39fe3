using System.Net.Sockets;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace MORV.Service;

/// <summary>Uses Kestrel without a host, because configuration and dependency injection would only make the game start later.</summary>
internal sealed class WebServer : IHttpApplication<HttpContext>, IDisposable
{
    /// <summary>More than all games on a machine ever open. Without a limit, a stranger could use up the process's file handles.</summary>
    private const int MAX_CONNECTIONS = 200;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(WebServer));
    private static readonly TimeSpan sm_timeToFinish = TimeSpan.FromSeconds(2);

    /// <summary>A game sends the head of a request at once. A stranger's half-sent requests mustn't keep the games out for long.</summary>
    private static readonly TimeSpan sm_timeToAsk = TimeSpan.FromSeconds(2);

    private readonly KestrelServer m_server;
    private readonly RequestDelegate m_answer;

    /// <summary>Null if the server listens on a port.</summary>
    private readonly string? m_socketFolder;

    /// <param name="address">Port 0 stands for any free port.</param>
    public WebServer(Uri address, RequestDelegate answer)
    {
        m_answer = answer;
        var endPoint = ServiceAddress.EndPointOf(address);
        if (endPoint is UnixDomainSocketEndPoint)
            m_socketFolder = MakeSocketFolder(ServiceAddress.SocketFileOf(address));
        var settings = new KestrelServerOptions { AddServerHeader = false };
        settings.Limits.MaxConcurrentConnections = MAX_CONNECTIONS;
        settings.Limits.RequestHeadersTimeout = sm_timeToAsk;
        settings.Listen(endPoint);
        var sockets = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        m_server = new(Options.Create(settings), sockets, NullLoggerFactory.Instance);
        Task.Run(() => m_server.StartAsync(this, CancellationToken.None)).GetAwaiter().GetResult();
        Address = address;
        if (m_socketFolder is null)
            Address = new UriBuilder(address) { Port = new Uri(m_server.Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.Single()).Port }.Uri;
    }

    /// <summary>The address with the port that the server really got.</summary>
    public Uri Address { get; }

    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public Task ProcessRequestAsync(HttpContext context) => m_answer(context);

    public void DisposeContext(HttpContext context, Exception? fault)
    {
        if (fault is not null)
            sm_log.Warning("A request ended with an error", fault);
    }

    public void Dispose()
    {
        using var patience = new CancellationTokenSource(sm_timeToFinish);
        Task.Run(() => m_server.StopAsync(patience.Token)).GetAwaiter().GetResult();
        m_server.Dispose();
        try
        {
            if (m_socketFolder is not null)
                Directory.Delete(m_socketFolder, recursive: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // Somebody has cleaned up the temporary files. The save must still be closed.
        }
    }

    private static string MakeSocketFolder(string socketFile)
    {
        var folder = PrivateFolder.Create(Path.GetDirectoryName(socketFile)!);

        // Only its owner can do this. If the folder was gone when the service was restarted, another login may have created it.
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(folder, PrivateFolder.OWNER);
        File.Delete(socketFile); // an earlier service was killed
        return folder;
    }
}
