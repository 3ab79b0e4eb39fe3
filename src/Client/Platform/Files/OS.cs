using System.Security.Cryptography;
using System.Text;

namespace Platform.Utility;

/// <summary>What the platform layer needs to know of the machine.</summary>
public static class OS
{
    private const string DEVICE_ID_FILE = "DeviceID";

    /// <summary>Where the files of this device lie.</summary>
    public static string GetStableFilesDirectory() => Device.DataFolder.Length > 0
        ? Device.DataFolder
        : throw new InvalidOperationException("This app has no data folder.");

    /// <summary>The key to the player's account. It has a file of its own, so that damaged preferences never cost a saved game.</summary>
    public static string GetDeviceId()
    {
        var file = Path.Combine(GetStableFilesDirectory(), DEVICE_ID_FILE);
        if (!File.Exists(file))
            SafeFile.Write(file, Encoding.UTF8.GetBytes($"{new Guid(RandomNumberGenerator.GetBytes(16))}-InstallID"));
        return File.ReadAllText(file).Trim();
    }

    public static string GetDeviceSignature() => $"{Device.System}|{Device.Model}";

    public static string GetStoreName() => OperatingSystem.IsMacOS() ? "Apple" : OperatingSystem.IsWindows() ? "Windows" : "Unknown";
}
