using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using MORV.Client;

namespace Platform.Utility;

/// <summary>What the platform layer needs to know of the machine, and the little that it asks it to do.</summary>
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

    /// <summary>Opens the machine's page for the rights of this program. Null: it has none, as on a desktop.</summary>
    public static Action? SettingsForApp { get; set; }

    /// <summary>Where the files of this device lie.</summary>
    public static string GetStableFilesDirectory() => Device.DataFolder.Length > 0
        ? Device.DataFolder
        : throw new InvalidOperationException("This app has no data folder.");

    /// <summary>On this machine no other place holds files that last.</summary>
    public static string GetAndroidExternalFilesDirectory() => GetStableFilesDirectory();

    /// <summary>The files don't lie where the engine keeps its own.</summary>
    public static bool IsPersistentDataPathSuspect() => GetStableFilesDirectory() != Device.DataFolder;

    /// <summary>The key to the player's account.</summary>
    /// <param name="strategy">A <see cref="DeviceIDStrategy"/>; any other text counts as <c>Hardened</c>.</param>
    /// <returns>Empty: there is none, and none can be written.</returns>
    public static string GetDeviceId(string strategy = "")
    {
        var kind = Enum.TryParse<DeviceIDStrategy>(strategy, out var named) ? named : DeviceIDStrategy.Hardened;
        if (!sm_cachedDeviceIDs.TryGetValue(kind, out var id) && (id = GenerateDeviceID(kind)).Length > 0)
            sm_cachedDeviceIDs[kind] = id;
        return id;
    }

    /// <summary>
    /// A random one for each installation, whatever the strategy: nothing of the machine itself is told. It has a file of its own, so
    /// that damaged preferences never cost a saved game.
    /// </summary>
    /// <remarks>One that is lost or damaged gives way to a new one, which the folder's own service takes for the old.</remarks>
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

    /// <summary>There is none here: nobody follows the player from one program to the next.</summary>
    public static string GetAdvertisingId() => "";

    public static string GetDeviceSignature() => $"{Device.System}|{Device.Model}";

    public static string GetDeviceName() => Environment.MachineName;

    public static string GetVersion() => Environment.OSVersion.VersionString;

    public static string GetOperatingSystem() => OperatingSystem.IsMacOS() ? "OSX" : OperatingSystem.IsWindows() ? "Windows" : "Linux";

    public static string GetStoreName() => OperatingSystem.IsMacOS() ? "Apple" : OperatingSystem.IsWindows() ? "Windows" : "Unknown";

    /// <summary>As "GB". The setting "CountryCode" of the program comes before what the system says; empty: neither does.</summary>
    public static string GetCountryCodeFromSettings()
    {
        if (ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, BaseSettings.COUNTRY_CODE) is { Length: > 0 } chosen)
            return chosen;
        return CultureInfo.InstalledUICulture is { IsNeutralCulture: false, Name.Length: > 0 } system
            ? new RegionInfo(system.Name).TwoLetterISORegionName
            : "";
    }

    /// <returns>In bytes; 0: there is no such file.</returns>
    public static long GetFileSize(string path) => new FileInfo(path) is { Exists: true } file ? file.Length : 0;

    /// <summary>All that this program has reserved, used or not.</summary>
    public static long GetVirtualSize()
    {
        using var process = Process.GetCurrentProcess();
        return process.VirtualMemorySize64;
    }

    public static long GetResidentSize() => Device.UsedBytes;

    /// <summary>In megabytes.</summary>
    public static long GetSystemMemorySize() => Device.MemoryBytes >> 20;

    public static long EstimateFreeMemoryBytes()
    {
        var memory = GC.GetGCMemoryInfo();
        return Math.Max(0, memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes);
    }

    public static long EstimateFreeStorageBytes() => Device.FreeStorageBytes;

    /// <summary>The graphics card, and the version of the interface to it.</summary>
    public static string GetAndroidGLVersion() => Device.Gpu;

    /// <summary>This machine can't.</summary>
    public static void VibrateDevice() => sm_log.Status("A phone would vibrate now.");

    public static void OpenSettingsForApp() => SettingsForApp?.Invoke();

    /// <returns>False: the system has no question of its own for it.</returns>
    public static bool RateTheApp() => false;

    /// <summary>Whether the system asks the player before a program may follow them.</summary>
    public static bool IsATTSupported() => false;

    public static void SetTrimMemoryCallback(TrimMemoryCallback callback) => AndroidMemoryEventListener.Instance.RegisterTrimMemoryCallback(callback);

    public static void SetLowMemoryCallback(LowMemoryCallback callback) => AndroidMemoryEventListener.Instance.RegisterLowMemoryCallback(callback);

    /// <summary>The system doesn't announce it: see <see cref="App.Quitting"/>.</summary>
    public static void SetWillTerminateCallback(WillTerminateCallback callback)
    {
    }

    [GeneratedRegex("^[0-9a-f-]{36}-InstallID$")]
    private static partial Regex DeviceIdPattern();
}
