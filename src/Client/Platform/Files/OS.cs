using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Platform.Utility;

/// <summary>What the platform layer needs to know of the machine.</summary>
public static partial class OS
{
    /// <summary>Where the files of this device lie.</summary>
    public static string GetStableFilesDirectory() => Device.DataFolder.Length > 0
        ? Device.DataFolder
        : throw new InvalidOperationException("This app has no data folder.");

    /// <summary>The key to the player's account. It has a file of its own, so that damaged preferences never cost a saved game.</summary>
    /// <remarks>One that is lost or damaged gives way to a new one, which the folder's own service takes for the old.</remarks>
    /// <returns>Empty: there is none, and none can be written.</returns>
    public static string GetDeviceId()
    {
        var file = Path.Combine(GetStableFilesDirectory(), SaveReport.DEVICE_ID_FILE);
        var stored = Encoding.UTF8.GetString(SafeFile.Read(file) ?? []).Trim();
        if (DeviceIdPattern().IsMatch(stored))
            return stored;
        var id = $"{new Guid(RandomNumberGenerator.GetBytes(16))}-InstallID";
        return SafeFile.Write(file, Encoding.UTF8.GetBytes(id)) ? id : "";
    }

    public static string GetDeviceSignature() => $"{Device.System}|{Device.Model}";

    public static string GetStoreName() => OperatingSystem.IsMacOS() ? "Apple" : OperatingSystem.IsWindows() ? "Windows" : "Unknown";

    [GeneratedRegex("^[0-9a-f-]{36}-InstallID$")]
    private static partial Regex DeviceIdPattern();
}
