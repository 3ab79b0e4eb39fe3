/// <summary>Routines for the sinks of the log, which know no frames themselves.</summary>
public static class Reactor_Extension
{
    /// <summary>It runs under the sink's name until the sink is deactivated.</summary>
    public static Routine? StartRoutine(this log.Reactor reactor, IEnumerator routine)
    {
        reactor.StopRoutines = () => Runnable.Stop(reactor.Name);
        return Runnable.Run(routine, reactor.Name);
    }
}
