using static MORV.Shared.StatefulAction;

namespace MORV.Shared;

/// <summary>Actions that run at the same time, and the operator that combines their results.</summary>
public sealed class StatefulActionList : PolymorphicObject
{
    private readonly Operator m_operator;
    private readonly PolymorphicListBase<StatefulAction> m_entries = [];

    public StatefulActionList()
    {
    }

    public StatefulActionList(Operator joinedBy, params IEnumerable<StatefulAction?> entries)
    {
        m_operator = joinedBy;
        m_entries = new(entries!);
    }

    /// <summary>AND: all must succeed. OR: one must succeed. FIRST: the first one to end decides.</summary>
    public enum Operator { AND, OR, FIRST }

    /// <summary>Skips null entries. An action is read as null by a program that doesn't contain its class, such as the service.</summary>
    public IEnumerable<StatefulAction> Entries => m_entries.Where(action => action is not null);

    public int Count => m_entries.Count;

    [JsonIgnore] public bool IsStarted { get; private set; }

    public void Add(StatefulAction action) => m_entries.Add(action);

    public bool CanStart(EventParticipant participant, out string failReason)
    {
        foreach (var action in m_entries)
        {
            if (action?.CanStart(participant, out failReason) == false)
                return false;
        }
        failReason = "";
        return true;
    }

    /// <returns>False if one of them didn't start. Those before it keep running until the list is cleaned up.</returns>
    public bool Start(EventParticipant participant)
    {
        if (!IsStarted)
            IsStarted = Entries.All(action => action.StartAction(participant));
        return IsStarted;
    }

    public ActionResult CheckResult(EventParticipant participant)
    {
        if (!IsStarted)
            return ActionResult.InProgress;

        // PERF: called every frame, so it checks for null itself. Entries would allocate.
        var isRunning = false;
        foreach (var action in m_entries)
        {
            if (action?.CheckResult(participant) is not { } result)
                continue;
            if (result == ActionResult.InProgress)
                isRunning = true;
            else if (Decides(result))
                return result;
        }

        var onlyOneMustSucceed = m_operator == Operator.OR && Count > 0;
        return isRunning ? ActionResult.InProgress : onlyOneMustSucceed ? ActionResult.Failed : ActionResult.Succeeded;
    }

    public void CleanUp(EventParticipant participant)
    {
        foreach (var action in Entries)
            action.CleanUp(participant);
        IsStarted = false;
    }

    private bool Decides(ActionResult result) => m_operator switch
    {
        Operator.AND => result == ActionResult.Failed,
        Operator.OR => result == ActionResult.Succeeded,
        _ => true,
    };
}
