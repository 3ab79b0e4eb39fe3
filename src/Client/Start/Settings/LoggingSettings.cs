namespace MORV.Client;

/// <summary>Part of the first scene. Decides how much of the log is written to the terminal.</summary>
public sealed class LoggingSettings : Component
{
    [FromLayout] private readonly LogLevel m_debugLogLevel = LogLevel.Status;

    /// <summary>The names of the subsystems that are written. Empty for all.</summary>
    [FromLayout] private readonly string m_debugFilter = "";

    /// <summary>Whether nothing at all is written to the terminal.</summary>
    [FromLayout] private readonly bool m_uninstallEditorDebugReactor;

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
