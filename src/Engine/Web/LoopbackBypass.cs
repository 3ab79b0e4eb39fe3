using System.Net;

namespace Engine;

/// <summary>The machine's proxy, for all but this machine itself: no proxy can reach that, and none should read along.</summary>
internal sealed class LoopbackBypass : IWebProxy
{
    public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
