using System.Text.RegularExpressions;

/// <summary>Takes out of a text what would let its reader speak for the player. Logs get passed on.</summary>
public static partial class Redaction
{
    private const string HIDDEN = "***";

    /// <summary>Without the unguessable part of the service's address, and without a token.</summary>
    public static string OfAddress(string address) => Key().Replace(TokenInQuery().Replace(address, HIDDEN), HIDDEN);

    /// <summary>Also of an answer that is cut off or garbled.</summary>
    public static string OfBody(string body) => Key().Replace(SecretMember().Replace(body, HIDDEN), HIDDEN);

    [GeneratedRegex(@"(?<=[?&]token=)[^&\s]*")]
    private static partial Regex TokenInQuery();

    [GeneratedRegex("""(?<="(\w*token|sessionKey|code|\w*credentials|deviceId)"\s*:\s*")[^"]*""", RegexOptions.IgnoreCase)]
    private static partial Regex SecretMember();

    /// <summary>Whatever is as long as a key, and isn't a word or a SKU.</summary>
    [GeneratedRegex("(?=[A-Za-z_-]*[0-9])(?=[A-Z0-9_-]*[a-z])[A-Za-z0-9_-]{20,}")]
    private static partial Regex Key();
}
