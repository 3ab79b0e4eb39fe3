namespace MORV.Client;

/// <summary>In the first scene: how much of the log is written to the terminal.</summary>
public sealed class LoggingSettings : Component
{
    private readonly LogLevel m_debugLogLevel = LogLevel.Status;

    /// <summary>Names of subsystems: only these are written. Empty: all.</summary>
    private readonly string m_debugFilter = "";

    /// <summary>Nothing at all is written there.</summary>
    private readonly bool m_uninstallEditorDebugReactor;

    protected override void OnCreated()
    {
        if (Logger.FindReactor(DebugReactor.SUBSYS) is not { } terminal)
            return;
        terminal.DefaultTriggerLevel = m_debugFilter == "" ? m_debugLogLevel : LogLevel.None;
        terminal.AddFilterList(m_debugFilter, m_debugLogLevel);
    }

    protected override void OnStarted()
    {
        if (m_uninstallEditorDebugReactor)
            Logger.UninstallReactor(DebugReactor.SUBSYS);
    }
}
