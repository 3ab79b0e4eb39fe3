using System.Security.Cryptography;
using System.Text;

namespace MORV.Service;

/// <summary>Creates and compares keys that nobody must be able to guess.</summary>
internal static class Secrets
{
    public static string NewKey() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>Returns what is stored of a key. Keys are long and random, so a plain hash is enough.</summary>
    public static string Hash(string key) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    public static bool AreEqual(string? one, string? other) =>
        one is not null && other is not null
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(one), Encoding.UTF8.GetBytes(other));
}
