using System.Net;

namespace Engine;

/// <summary>The system's proxy, except for requests to this machine itself: no proxy can reach that, and none should see them.</summary>
internal sealed class LoopbackBypass : IWebProxy
{
    public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
