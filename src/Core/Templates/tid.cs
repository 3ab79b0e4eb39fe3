using System.Globalization;

/// <summary>Template ids. They are plain integers that travel signed and print unsigned; 0 names nothing.</summary>
public static class tid
{
    public const int NULL = 0;
    public const string PREFIX = "TID:";
    private const string KEY_PREFIX = "TID_";

    public static bool IsNull(int id) => id == NULL;

    /// <summary>The id of a file that doesn't fix its own. <see cref="ContentIndex.IdOf"/> knows both kinds.</summary>
    public static int Of(string path) => (int)~CRC.CalcCRC32(path, uint.MaxValue);

    public static string ToString(int id) => ((uint)id).ToString(CultureInfo.InvariantCulture);

    public static string GetTIDWithPrefix(int id) => PREFIX + ToString(id);

    /// <summary>An id where a picture's key is asked for: avatars, banners.</summary>
    public static string ToImageKey(int id) => KEY_PREFIX + id.ToString(CultureInfo.InvariantCulture);

    /// <summary>0 for what isn't a key.</summary>
    public static int FromImageKey(string? key) =>
        int.TryParse(key?.Replace(KEY_PREFIX, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : NULL;

    /// <summary>For a template that is made in code.</summary>
    public static int GenerateTemplateID() => System.Security.Cryptography.RandomNumberGenerator.GetInt32(1, int.MaxValue);
}
