using System.Globalization;

/// <summary>Template ids. They are integers that are sent signed and shown unsigned. 0 means none.</summary>
public static class tid
{
    public const int NULL = 0;
    public const string PREFIX = "TID:";
    private const string KEY_PREFIX = "TID_";

    public static bool IsNull(int id) => id == NULL;

    /// <summary>Returns the default id for a path. Files can also specify their own id; <see cref="ContentIndex.IdOf"/> handles both.</summary>
    public static int Of(string path) => (int)~CRC.CalcCRC32(path, uint.MaxValue);

    public static string ToString(int id) => ((uint)id).ToString(CultureInfo.InvariantCulture);

    public static string GetTIDWithPrefix(int id) => PREFIX + ToString(id);

    /// <summary>Converts an id to a picture key, as used for avatars and banners.</summary>
    public static string ToImageKey(int id) => KEY_PREFIX + id.ToString(CultureInfo.InvariantCulture);

    /// <summary>Returns the id in a picture key, or 0 if it isn't valid.</summary>
    public static int FromImageKey(string? key) =>
        int.TryParse(key?.Replace(KEY_PREFIX, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : NULL;

    /// <summary>Returns a random id for a template that is created by code.</summary>
    public static int GenerateTemplateID() => System.Security.Cryptography.RandomNumberGenerator.GetInt32(1, int.MaxValue);
}
