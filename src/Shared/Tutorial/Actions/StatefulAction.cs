namespace MORV.Shared;

/// <summary>
/// A single thing that a tutorial does or waits for. The action is asked whether it can start, started once, polled every frame, and
/// finally cleaned up.
/// </summary>
/// <remarks>
/// The same authored object is started again whenever its step runs again. Its state must therefore be in fields marked
/// <c>[NonSerialized]</c>, which <see cref="CleanUp"/> resets.
/// </remarks>
public abstract class StatefulAction : PolymorphicObject
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(StatefulAction));

    public enum ActionResult { InProgress, Succeeded, Failed }

    /// <summary>May be called for many frames in a row before any action of the list is started.</summary>
    /// <param name="failReason">Why it can't start, as formatted by <see cref="AddTypeName"/>.</param>
    public virtual bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = "";
        return true;
    }

    /// <returns>False if the action couldn't start. The whole list is then cleaned up.</returns>
    public virtual bool StartAction(EventParticipant participant) => true;

    /// <summary>May be called again after it has returned a final result.</summary>
    public virtual ActionResult CheckResult(EventParticipant participant) => ActionResult.Succeeded;

    /// <summary>Undoes what the action has set up. May be called more than once, and even if the action never started.</summary>
    public virtual void CleanUp(EventParticipant participant)
    {
    }

    public string AddTypeName(string message) => $"[{GetType().Name}] {message}";

    /// <summary>Adds the tutorial and the type of the action to a log message.</summary>
    public string AddLogDetails(EventParticipant participant, string message) =>
        SequenceOf(participant) is { } sequence ? $"{sequence.name} (TID:{sequence.TID}) - {AddTypeName(message)}" : AddTypeName(message);

    public void LogError(EventParticipant participant, string error)
    {
        sm_log.Error(AddLogDetails(participant, error));
        if (SequenceOf(participant) is { } sequence)
            participant.Session?.Analytics?.SubmitActionSequenceError(sequence.name, GetType().Name, error);
    }

    protected static ActionSequence? SequenceOf(EventParticipant participant) =>
        participant.GetDataByType<ActionSequenceData>()?.Sequence;
}
