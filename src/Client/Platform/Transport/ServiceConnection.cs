using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Platform.Networking;

/// <summary>Opens the game's connections.</summary>
/// <remarks>
/// After a service has ended, anybody on the machine can listen on its port. So whoever answers at its address must first prove to be that
/// service. Only then does the game send the address's key, the device's id or the key of the session.
/// </remarks>
public static class ServiceConnection
{
    private const int LONGEST_ANSWER = 1024;

    /// <summary>Connects as a <see cref="SocketsHttpHandler.ConnectCallback"/>.</summary>
    public static async ValueTask<Stream> Open(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        var address = context.InitialRequestMessage.RequestUri!;
        var endPoint = address.IsLoopback ? ServiceAddress.EndPointOf(address) : context.DnsEndPoint;
        var socket = endPoint is UnixDomainSocketEndPoint
            ? new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified)
            : new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(endPoint, cancel);
            var stream = new NetworkStream(socket, ownsSocket: true);
            if (address.IsLoopback)
                await DemandProof(stream, address, cancel);
            return stream;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static async Task DemandProof(Stream stream, Uri address, CancellationToken cancel)
    {
        var question = RandomNumberGenerator.GetHexString(32);
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"GET /{ServiceAddress.PROOF}/{question} HTTP/1.1\r\nHost: service\r\n\r\n"), cancel);

        // The proof is the body of the response, so it comes last.
        var answer = new byte[LONGEST_ANSWER];
        for (var length = 0; !IsProof(address, question, answer.AsSpan(0, length));)
        {
            var count = await stream.ReadAsync(answer.AsMemory(length), cancel);
            if (count == 0)
                throw new IOException("Another program is listening at the address of the game service.");
            length += count;
        }
    }

    private static bool IsProof(Uri address, string question, ReadOnlySpan<byte> answer) => address.IsDefaultPort
        ? answer.EndsWith(Encoding.ASCII.GetBytes(ServiceAddress.Prove(ServiceAddress.KeyOf(address), question)))
        : ServiceSignature.IsSigned(address, question, answer);
}
