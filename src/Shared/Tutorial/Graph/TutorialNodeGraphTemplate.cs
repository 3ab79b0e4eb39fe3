using static MORV.Shared.StatefulAction;

namespace MORV.Shared;

/// <summary>A tutorial, as defined in <c>content/tutorials</c>.</summary>
[CreateETLObjectType("tutorialnodegraph")]
public sealed class TutorialNodeGraphTemplate : NodeGraphTemplate
{
    /// <summary>The id under which the tutorial counts as completed, so that several tutorials can count as one. 0 for its own id.</summary>
    [TemplateIDField(typeof(TutorialNodeGraphTemplate))] private readonly int m_overrideID;

    /// <summary>Whether the tutorial is marked as completed as soon as it has run to its end.</summary>
    private readonly bool m_markAsComplete;

    /// <summary>
    /// Whether the tutorial's actions decide dice or deaths in a battle. Until the tutorial is over, the service then accepts the battle's
    /// result as reported, so such a tutorial must last until the battle is won.
    /// </summary>
    private readonly bool m_arrangesBattles;

    /// <summary>Actions that must succeed before the tutorial can start.</summary>
    private readonly StatefulActionList m_startConditions = new();

    /// <summary>What the service does when the tutorial starts.</summary>
    private readonly ResultList m_serviceStartResults = [];

    /// <summary>What the service does when the tutorial is completed.</summary>
    private readonly ResultList m_serviceCompleteResults = [];

    public int CompletionID => m_overrideID != tid.NULL ? m_overrideID : TID;

    public bool MarksItselfComplete => m_markAsComplete;

    public bool ArrangesBattles => m_arrangesBattles;

    public ResultList ServiceStartResults => m_serviceStartResults;

    public ResultList ServiceCompleteResults => m_serviceCompleteResults;

    public StatefulActionList StartConditions => m_startConditions;

    public override Type NodeBaseType => typeof(StatefulActionNodeTemplate);

    public override Type TransitionType => typeof(StatefulActionTransitionTemplate);

    /// <summary>Starts the actions if they aren't running yet.</summary>
    /// <returns>Whether they have succeeded.</returns>
    public static bool CheckActionListComplete(StatefulActionList actions, EventParticipant participant)
    {
        if (!actions.IsStarted)
        {
            if (!actions.CanStart(participant, out _))
                return false;
            if (!actions.Start(participant))
            {
                actions.CleanUp(participant);
                return false;
            }
        }
        return actions.CheckResult(participant) == ActionResult.Succeeded;
    }

    /// <summary>The first call starts the conditions, which keep running between calls. After a success they have to be started again.</summary>
    public bool CanStart(EventParticipant participant)
    {
        if (IsInProgress)
            return true;
        if (!CheckActionListComplete(m_startConditions, participant))
            return false;
        m_startConditions.CleanUp(participant);
        return true;
    }

    public override void Reset()
    {
        m_startConditions.CleanUp(Participant ?? new());
        base.Reset();
    }

    public override void OnComplete()
    {
        if (m_markAsComplete)
            RunData?.MarkTutorialComplete(CompletionID);
    }

    public override NodeGraphVariable? LoadVariable(NodeGraphVariable? defaultValue)
    {
        var variable = base.LoadVariable(defaultValue);
        if (variable is not null)
            RunData?.TutorialVariableLoaded(variable);
        return variable;
    }

    public override void SetVariable(NodeGraphVariable? value)
    {
        base.SetVariable(value);
        RunData?.TutorialVariableChanged(value);
    }

    public override string GetGameDetails() =>
        Participant?.Session is { } session ? AnalyticsReporting.Text(AnalyticsReporting.GameDetails(session)) : AnalyticsReporting.Text(null);

    private ActionSequenceData? RunData => Participant?.GetDataByType<ActionSequenceData>();
}
