using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace MORV.Shared;

/// <summary>Reads the address of a game service: where the service listens, and the key that only it and its games know.</summary>
/// <remarks>
/// The address of a service that several games share has a port, and its key ends with the fingerprint of the service's
/// <see cref="ServiceSignature"/>. A game's own service has no port: it listens on a socket file in a folder that only the player may enter,
/// so other logins on the machine can neither connect to it nor take its place.
/// </remarks>
public static class ServiceAddress
{
    /// <summary>
    /// The path segment before a question. The service answers it even to somebody without the key: on a port with its
    /// <see cref="ServiceSignature"/>, otherwise with <see cref="Prove"/>.
    /// </summary>
    public const string PROOF = "proof";

    public static string KeyOf(Uri address) => address.Segments.ElementAtOrDefault(1)?.TrimEnd('/') ?? "";

    public static EndPoint EndPointOf(Uri address) => address.IsDefaultPort
        ? new UnixDomainSocketEndPoint(SocketFileOf(address))
        : new IPEndPoint(IPAddress.Loopback, address.Port);

    /// <summary>Returns the socket file of a service without a port. Its folder belongs to this service alone.</summary>
    public static string SocketFileOf(Uri address) =>
        Path.Combine(Path.GetTempPath(), $"morv-{Prove(KeyOf(address), "folder")[..16]}", "service");

    /// <summary>Returns the answer that only somebody with the key can give to a question. It doesn't reveal the key.</summary>
    public static string Prove(string key, string question) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(question)));
}
