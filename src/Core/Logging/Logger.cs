/// <summary>Finds and switches the sinks of the log by name.</summary>
public static class Logger
{
    public static bool InstallReactor(log.Reactor reactor) => reactor.Activate();

    /// <summary>The sink stays known, so its filters still count.</summary>
    public static bool UninstallReactor(string name)
    {
        var reactor = FindReactor(name);
        reactor?.Deactivate();
        return reactor is not null;
    }

    public static void UninstallAllReactors() => ForAll(reactor => reactor.Uninstall());

    public static log.Reactor? FindReactor(string name) => log.Reactors.FirstOrDefault(reactor => reactor.Name == name);

    public static void AddFilterAll(string subsystem, LogLevel level) => ForAll(reactor => reactor.AddFilter(subsystem, level));

    public static void RemoveFilterAll(string subsystem) => ForAll(reactor => reactor.RemoveFilter(subsystem));

    private static void ForAll(Action<log.Reactor> change)
    {
        foreach (var reactor in log.Reactors)
            change(reactor);
    }
}
