namespace Engine;

/// <summary>Calls game code. An exception ends only the handler that threw it: it is logged, everything else goes on.</summary>
internal static class ExceptionGuard
{
    public static void Call(EngineObject? who, Action action)
    {
        try
        {
            action();
        }
        catch (Exception fault)
        {
            Report(fault, who);
        }
    }

    /// <summary>Calls every subscriber, even after one has thrown. Does nothing if there are none.</summary>
    public static void Raise(this Action? subscribers, EngineObject? who = null)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers))
            Call(who, subscriber);
    }

    public static void Raise<T>(this Action<T>? subscribers, T argument, EngineObject? who = null)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers))
        {
            try
            {
                subscriber(argument);
            }
            catch (Exception fault)
            {
                Report(fault, who);
            }
        }
    }

    /// <summary>Logs what game code threw, with the object's path, what was being done and the frame's step.</summary>
    public static void Report(Exception fault, EngineObject? who, string? doing = null)
    {
        if (!App.Exists)
            return;
        var place = who switch
        {
            Component component => $"{component.Owner?.Path} ({component.GetType().Name})",
            SceneObject it => it.Path,
            null => "",
            _ => who.Name,
        };
        var parts = new[] { place, doing, $"step {App.Current.Step}", $"{fault.GetType().Name}: {fault.Message}" };
        App.Current.Log(new(true, string.Join(": ", parts.Where(part => !string.IsNullOrEmpty(part))), fault));
    }
}
