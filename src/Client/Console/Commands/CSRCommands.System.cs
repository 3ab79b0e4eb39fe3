using System.Runtime.InteropServices;

namespace MORV.Client;

// Commands that show information about the console, the program and the machine.
public sealed partial class CSRCommands
{
    private const string SYSTEM = "System";
    private const long KB = 1 << 10, MB = 1 << 20;

    /// <summary>The largest common divisor that is tried when an aspect ratio is reduced.</summary>
    private const int LARGEST_DIVISOR = 199;

    private static string VersionText => ClientConfig.Instance.GetVersionInformation(checkEnabled: true, allowUserFacingVersionOverride: true);

    /// <summary>Reduces a screen size to its aspect ratio: 1920 by 1080 becomes 16 by 9.</summary>
    internal static (int Width, int Height) AspectRatio(int width, int height)
    {
        for (var divisor = 2; divisor <= LARGEST_DIVISOR; divisor++)
        {
            while (width % divisor == 0 && height % divisor == 0 && width > 0)
            {
                width = width / divisor;
                height = height / divisor;
            }
        }
        return (width, height);
    }

    [CSRCommand(m_command = "Help", m_category = SYSTEM,
        m_description = "Help {command search pattern}: Lists all commands (optionally matching the pattern).")]
    private void HelpCommand(string? searchPattern = null) => CSRCommandProcessor.PrintCommands(showUsage: true, searchPattern);

    [CSRCommand(m_command = "FPS", m_category = SYSTEM, m_description = "FPS: Toggle display of FPS")]
    private void ToggleFPSDisplay()
    {
        if (Owner.Get<FPSDisplay>() is { } display)
            display.Enabled = !display.Enabled;
        else
            Owner.Add<FPSDisplay>();
    }

    [CSRCommand(m_command = nameof(SystemInfo), m_category = SYSTEM, m_description = "Display version, memory, and other values")]
    private void SystemInfo()
    {
        var screen = Device.ScreenSize;
        var isPortrait = CSRManager.ShouldShowPortraitMode;
        var (width, height) = AspectRatio((int)Device.DisplaySize.X, (int)Device.DisplaySize.Y);
        CSR.SubSys.Status($"Screen size {screen.X}x{screen.Y} dpi {Device.Dpi} res {width}:{height} ori {(isPortrait ? "Portrait" : "Landscape")}");
        CSR.SubSys.Status($"OS ver {OS.GetOperatingSystem()} {OS.GetVersion()} mem {OS.GetSystemMemorySize():N0}mb");
        CSR.SubSys.Status($"Storage free {OS.EstimateFreeStorageBytes() / MB:N0}mb");
        CSR.SubSys.Status($"Memory resident {OS.GetResidentSize() / KB:N0}kb virtual {OS.GetVirtualSize() / KB:N0}kb");
        CSR.SubSys.Status($"Network internet {Reachability.CurrentStatus}");
        CSR.SubSys.Status($"Engine ver {Device.EngineVersion} plat {RuntimeInformation.RuntimeIdentifier} lang {Device.Language}");
        CSR.SubSys.Status($"Game ver {VersionText}");
    }

    [CSRCommand(m_command = "Version", m_category = SYSTEM, m_description = "Version: Shows current client version and build revision.")]
    private void ShowVersion() => CSR.SubSys.Status(VersionText);

    [CSRCommand(m_command = nameof(ReportMemoryUsage), m_category = SYSTEM,
        m_description = "ReportMemoryUsage: Reports memory usage to the console.")]
    private void ReportMemoryUsage() =>
        CSR.SubSys.Status($"Resident Size: {OS.GetResidentSize() / KB}k, Virtual Size: {OS.GetVirtualSize() / KB}k\n");

    [CSRCommand(m_command = nameof(DumpMemory), m_category = SYSTEM,
        m_description = "DumpMemory: Writes type count and a memory usage report to the console.")]
    private void DumpMemory()
    {
        CSR.SubSys.Status("DumpMemory start");
        foreach (var (type, count, bytes) in Device.CountObjects().OrderByDescending(tally => tally.Bytes))
            CSR.SubSys.Status($"Type: {type.Name}, Count: {count}, Memory Used: {bytes} bytes");
        CSR.SubSys.Status("DumpMemory end");
    }
}
