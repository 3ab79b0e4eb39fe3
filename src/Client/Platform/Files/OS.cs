using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using MORV.Client;

namespace Platform.Utility;

/// <summary>Gives the platform layer information about the machine, and access to the few system functions that it uses.</summary>
public static partial class OS
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(OS));
    private static readonly Dictionary<DeviceIDStrategy, string> sm_cachedDeviceIDs = [];

    static OS() => AppStatics.OnReset(() =>
    {
        ClearDeviceIDCache();
        SettingsForApp = null;
    });

    public delegate void TrimMemoryCallback(int trimLevel);

    public delegate void LowMemoryCallback();

    public delegate void WillTerminateCallback();

    /// <summary>Opens the system's permission settings for this program. Null if there are none, as on a desktop.</summary>
    public static Action? SettingsForApp { get; set; }

    /// <summary>Returns the folder for the game's files on this device.</summary>
    public static string GetStableFilesDirectory() => Device.DataFolder.Length > 0
        ? Device.DataFolder
        : throw new InvalidOperationException("This app has no data folder.");

    /// <summary>
    /// Returns the folder of <see cref="GetStableFilesDirectory"/>, because there is no other place for persistent files on this system.
    /// </summary>
    [PublicAPI]
    public static string GetAndroidExternalFilesDirectory() => GetStableFilesDirectory();

    /// <summary>Whether the files are stored somewhere other than in the engine's data folder.</summary>
    [PublicAPI]
    public static bool IsPersistentDataPathSuspect() => GetStableFilesDirectory() != Device.DataFolder;

    /// <summary>Returns the id that gives access to the player's account.</summary>
    /// <param name="strategy">A <see cref="DeviceIDStrategy"/>; any other text counts as <c>Hardened</c>.</param>
    /// <returns>Empty if there is no id, and none can be stored.</returns>
    public static string GetDeviceId(string strategy = "")
    {
        var kind = Enum.TryParse<DeviceIDStrategy>(strategy, out var named) ? named : DeviceIDStrategy.Hardened;
        if (!sm_cachedDeviceIDs.TryGetValue(kind, out var id) && (id = GenerateDeviceID(kind)).Length > 0)
            sm_cachedDeviceIDs[kind] = id;
        return id;
    }

    /// <summary>
    /// Returns a random id for this installation, whatever the strategy, because no data about the machine itself may be sent. It has a
    /// file of its own, so that damaged preferences never cost the player a saved game.
    /// </summary>
    /// <remarks>If the file is lost or damaged, a new id is created. The service of this data folder accepts it in place of the old one.</remarks>
    public static string GenerateDeviceID(DeviceIDStrategy strategy)
    {
        var file = Path.Combine(GetStableFilesDirectory(), SaveReport.DEVICE_ID_FILE);
        var stored = Encoding.UTF8.GetString(SafeFile.Read(file) ?? []).Trim();
        if (DeviceIdPattern().IsMatch(stored))
            return stored;
        var id = $"{new Guid(RandomNumberGenerator.GetBytes(16))}-InstallID";
        return SafeFile.Write(file, Encoding.UTF8.GetBytes(id)) ? id : "";
    }

    public static void ClearDeviceIDCache() => sm_cachedDeviceIDs.Clear();

    /// <summary>Always empty, because players aren't tracked across programs.</summary>
    public static string GetAdvertisingId() => "";

    public static string GetDeviceSignature() => $"{Device.System}|{Device.Model}";

    [PublicAPI]
    public static string GetDeviceName() => Environment.MachineName;

    public static string GetVersion() => Environment.OSVersion.Version.ToString();

    public static string GetOperatingSystem() => OperatingSystem.IsMacOS() ? "OSX" : OperatingSystem.IsWindows() ? "Windows" : "Linux";

    public static string GetStoreName() => OperatingSystem.IsMacOS() ? "Apple" : OperatingSystem.IsWindows() ? "Windows" : "Unknown";

    /// <summary>
    /// Returns a country code such as "GB". The program's setting "CountryCode" takes precedence over the system's. Empty if neither is
    /// known.
    /// </summary>
    public static string GetCountryCodeFromSettings()
    {
        if (ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, BaseSettings.COUNTRY_CODE) is { Length: > 0 } chosen)
            return chosen;
        return CultureInfo.InstalledUICulture is { IsNeutralCulture: false, Name.Length: > 0 } system
            ? new RegionInfo(system.Name).TwoLetterISORegionName
            : "";
    }

    /// <returns>The size in bytes. 0 if there is no such file.</returns>
    [PublicAPI]
    public static long GetFileSize(string path) => new FileInfo(path) is { Exists: true } file ? file.Length : 0;

    /// <summary>Returns all memory that this program has reserved, in bytes, whether it is used or not.</summary>
    public static long GetVirtualSize()
    {
        using var process = Process.GetCurrentProcess();
        return process.VirtualMemorySize64;
    }

    public static long GetResidentSize() => Device.UsedBytes;

    /// <summary>Returns the size in megabytes.</summary>
    public static long GetSystemMemorySize() => Device.MemoryBytes >> 20;

    [PublicAPI]
    public static long EstimateFreeMemoryBytes()
    {
        var memory = GC.GetGCMemoryInfo();
        return Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes);
    }

    public static long EstimateFreeStorageBytes() => Device.FreeStorageBytes;

    /// <summary>Returns the graphics card and the version of its graphics API.</summary>
    [PublicAPI]
    public static string GetAndroidGLVersion() => Device.Gpu;

    /// <summary>Only logs a message, because this machine can't vibrate.</summary>
    [PublicAPI]
    public static void VibrateDevice() => sm_log.Status("A phone would vibrate now.");

    public static void OpenSettingsForApp() => SettingsForApp?.Invoke();

    /// <returns>Always false, because this system has no rating prompt of its own.</returns>
    public static bool RateTheApp() => false;

    /// <summary>Whether the system asks for permission before a program may track the player.</summary>
    [PublicAPI]
    public static bool IsATTSupported() => false;

    public static void SetTrimMemoryCallback(TrimMemoryCallback callback) => AndroidMemoryEventListener.Instance.RegisterTrimMemoryCallback(callback);

    public static void SetLowMemoryCallback(LowMemoryCallback callback) => AndroidMemoryEventListener.Instance.RegisterLowMemoryCallback(callback);

    /// <summary>Does nothing, because this system doesn't announce it. Use <see cref="App.Quitting"/> instead.</summary>
    [PublicAPI]
    public static void SetWillTerminateCallback(WillTerminateCallback callback)
    {
    }

    [GeneratedRegex("^[0-9a-f-]{36}-InstallID$")]
    private static partial Regex DeviceIdPattern();
}
