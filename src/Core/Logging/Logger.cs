using System.Diagnostics;
using System.Text;

/// <summary>Finds the sinks of the log, and switches them on and off.</summary>
public static class Logger
{
    /// <summary>The parent folder of the build output. It is removed from paths in stack traces.</summary>
    public static string ProjectFolder { get; } = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../"));

    /// <summary>Whether the program was compiled for debugging.</summary>
    public static bool isDebugBuild { get; } =
        Attribute.GetCustomAttribute(typeof(Logger).Assembly, typeof(DebuggableAttribute)) is DebuggableAttribute { IsJITOptimizerDisabled: true };

    public static bool InstallReactor(log.Reactor? reactor) => reactor?.Activate() ?? false;

    /// <summary>Deactivates a sink. It remains registered, so its filters still apply.</summary>
    public static bool UninstallReactor(string name)
    {
        var reactor = FindReactor(name);
        reactor?.Deactivate();
        return reactor is not null;
    }

    [PublicAPI]
    public static void UninstallAllReactors() => log.Reactor.UninstallAll();

    public static log.Reactor? FindReactor(string name) => log.Reactors.FirstOrDefault(reactor => reactor.Name == name);

    [PublicAPI]
    public static void AddFilterAll(string subsystem, LogLevel level) => ForAll(reactor => reactor.AddFilter(subsystem, level));

    [PublicAPI]
    public static void RemoveFilterAll(string subsystem) => ForAll(reactor => reactor.RemoveFilter(subsystem));

    /// <param name="verbose">Whether to include classes, parameters and folders.</param>
    [PublicAPI]
    public static void AppendStackTrace(StringBuilder text, StackTrace stackTrace, bool oneLine, bool verbose)
    {
        foreach (var frame in stackTrace.GetFrames())
        {
            if (frame.GetMethod() is not { DeclaringType: { } type } method)
                continue;
            if (verbose && type.Namespace is not null)
                text.Append(type.Namespace).Append('.');
            if (verbose || method.Name.StartsWith('.'))
                text.Append(type.Name).Append(':');
            text.Append(method.Name);
            if (verbose)
                text.Append('(').AppendJoin(", ", method.GetParameters().Select(it => it.ParameterType.Name)).Append(')');
            if ((verbose ? frame.GetFileName() : Path.GetFileName(frame.GetFileName())) is { } file)
                text.Append($" (at {(file.StartsWith(ProjectFolder) ? file[ProjectFolder.Length..] : file)}:{frame.GetFileLineNumber()})");
            text.Append(oneLine ? " | " : "\n");
        }
    }

    private static void ForAll(Action<log.Reactor> change)
    {
        foreach (var reactor in log.Reactors)
            change(reactor);
    }
}
