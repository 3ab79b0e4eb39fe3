namespace MORV.Shared;

/// <summary>
/// One small thing that a lesson does or waits for. It is asked whether it can start, is started once, is polled every frame and
/// at last cleaned up.
/// </summary>
/// <remarks>
/// The authored object is started again whenever its step runs again. So what it remembers of a run stands in fields marked
/// <c>[NonSerialized]</c>, and <see cref="CleanUp"/> sets them back.
/// </remarks>
public abstract class StatefulAction : PolymorphicObject
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(StatefulAction));

    public enum ActionResult { InProgress, Succeeded, Failed }

    /// <summary>Perhaps asked in many frames in a row, before any action of its list is started.</summary>
    /// <param name="failReason">Why not, as <see cref="AddTypeName"/> makes it.</param>
    public virtual bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = "";
        return true;
    }

    /// <returns>False: it didn't start, and the whole list is cleaned up.</returns>
    public virtual bool StartAction(EventParticipant participant) => true;

    /// <summary>Also asked again after it has answered with an end.</summary>
    public virtual ActionResult CheckResult(EventParticipant participant) => ActionResult.Succeeded;

    /// <summary>Undoes what the action has set up. Also called for one that never started, and more than once.</summary>
    public virtual void CleanUp(EventParticipant participant)
    {
    }

    public string AddTypeName(string message) => $"[{GetType().Name}] {message}";

    /// <summary>Says which lesson it happened in, too.</summary>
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
