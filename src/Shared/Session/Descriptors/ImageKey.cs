using System.Globalization;

namespace MORV.Shared;

/// <summary>A template id where it travels as the key of a picture: an avatar, a banner.</summary>
public static class ImageKey
{
    private const string PREFIX = "TID_";

    public static string Of(int templateTID) => PREFIX + templateTID.ToString(CultureInfo.InvariantCulture);

    /// <summary>0 for a key that holds no id.</summary>
    public static int ToTID(string? key) =>
        int.TryParse(key?.Replace(PREFIX, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out int id) ? id : 0;
}
