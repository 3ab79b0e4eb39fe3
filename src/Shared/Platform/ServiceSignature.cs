using System.Security.Cryptography;
using System.Text;

namespace MORV.Shared;

/// <summary>Shows that a service on a port is the one whose address the game has.</summary>
/// <remarks>
/// Everybody who plays on a shared service knows its address, and could listen at its port once it has ended. So it isn't enough to know the
/// address: the service signs the game's question with a private key, which only the login that runs it can read.
/// </remarks>
public static class ServiceSignature
{
    /// <summary>The lengths in bytes of a public key and of a signature. Both are always the same for this curve.</summary>
    private const int PUBLIC_KEY = 91, SIGNATURE = 64;

    public static string NewPrivateKey()
    {
        using var pair = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return pair.ExportECPrivateKeyPem();
    }

    /// <summary>Returns what the key in the service's address ends with.</summary>
    public static string FingerprintOf(string privateKey)
    {
        using var pair = Read(privateKey);
        return HashOf(pair.ExportSubjectPublicKeyInfo());
    }

    /// <summary>Returns the public key, followed by the signature.</summary>
    public static byte[] Sign(string privateKey, string question)
    {
        using var pair = Read(privateKey);
        return [.. pair.ExportSubjectPublicKeyInfo(), .. pair.SignData(Encoding.UTF8.GetBytes(question), HashAlgorithmName.SHA256)];
    }

    /// <summary>Whether an answer to the question ends with what only the service at this address can sign.</summary>
    public static bool IsSigned(Uri address, string question, ReadOnlySpan<byte> answer)
    {
        if (answer.Length < PUBLIC_KEY + SIGNATURE)
            return false;
        var publicKey = answer[^(PUBLIC_KEY + SIGNATURE)..^SIGNATURE];
        if (!ServiceAddress.KeyOf(address).EndsWith(HashOf(publicKey), StringComparison.Ordinal))
            return false;
        using var pair = ECDsa.Create();
        pair.ImportSubjectPublicKeyInfo(publicKey, out _);
        return pair.VerifyData(Encoding.UTF8.GetBytes(question), answer[^SIGNATURE..], HashAlgorithmName.SHA256);
    }

    private static ECDsa Read(string privateKey)
    {
        var pair = ECDsa.Create();
        pair.ImportFromPem(privateKey);
        return pair;
    }

    private static string HashOf(ReadOnlySpan<byte> publicKey) => Convert.ToHexStringLower(SHA256.HashData(publicKey));
}
