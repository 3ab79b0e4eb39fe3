using System.Text.RegularExpressions;

/// <summary>Removes secrets from texts, as logs may be passed on. Anybody who has these secrets could act in the player's name.</summary>
public static partial class Redaction
{
    private const string HIDDEN = "***";

    /// <summary>Removes the secret part of the service's address, and any token.</summary>
    public static string OfAddress(string address) => Key().Replace(TokenInQuery().Replace(address, HIDDEN), HIDDEN);

    /// <summary>Removes secrets from a request or an answer, even if it is truncated or garbled.</summary>
    public static string OfBody(string body) => Key().Replace(SecretMember().Replace(body, HIDDEN), HIDDEN);

    [GeneratedRegex(@"(?<=[?&]token=)[^&\s]*")]
    private static partial Regex TokenInQuery();

    [GeneratedRegex("""(?<="(\w*token|sessionKey|code|\w*credentials|deviceId)"\s*:\s*")[^"]*""", RegexOptions.IgnoreCase)]
    private static partial Regex SecretMember();

    /// <summary>Matches anything as long as a key that is neither a word nor a SKU.</summary>
    [GeneratedRegex("(?=[A-Za-z_-]*[0-9])(?=[A-Z0-9_-]*[a-z])[A-Za-z0-9_-]{20,}")]
    private static partial Regex Key();
}
