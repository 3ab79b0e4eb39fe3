/// <summary>Runs routines for log reactors, which can't run any themselves.</summary>
public static class Reactor_Extension
{
    /// <summary>Runs a routine under the reactor's name, until the reactor is deactivated.</summary>
    public static Routine? StartRoutine(this log.Reactor reactor, IEnumerator routine)
    {
        reactor.StopRoutines = () => Runnable.Stop(reactor.Name);
        return Runnable.Run(routine, reactor.Name);
    }
}
