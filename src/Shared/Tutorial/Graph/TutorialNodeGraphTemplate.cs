using static MORV.Shared.StatefulAction;

namespace MORV.Shared;

/// <summary>A lesson: a file in <c>content/tutorials</c>.</summary>
[CreateETLObjectType("tutorialnodegraph")]
public sealed class TutorialNodeGraphTemplate : NodeGraphTemplate
{
    /// <summary>Several lessons may count as one: it is completed under this id. 0: under its own.</summary>
    [TemplateIDField(typeof(TutorialNodeGraphTemplate))] private readonly int m_overrideID;

    /// <summary>It asks for its completion itself.</summary>
    private readonly bool m_markAsComplete;

    /// <summary>
    /// Its actions decide dice or deaths in a battle. The service then takes the battle's result as it is told, until the lesson is over: so
    /// such a one must last until the battle is won.
    /// </summary>
    private readonly bool m_arrangesBattles;

    /// <summary>They must succeed before it may start.</summary>
    private readonly StatefulActionList m_startConditions = new();

    /// <summary>What the service does when the lesson starts, and when it is completed.</summary>
    private readonly ResultList m_serviceStartResults = [], m_serviceCompleteResults = [];

    public int CompletionID => m_overrideID != tid.NULL ? m_overrideID : TID;

    public bool MarksItselfComplete => m_markAsComplete;

    public bool ArrangesBattles => m_arrangesBattles;

    public ResultList ServiceStartResults => m_serviceStartResults;

    public ResultList ServiceCompleteResults => m_serviceCompleteResults;

    public StatefulActionList StartConditions => m_startConditions;

    public override Type NodeBaseType => typeof(StatefulActionNodeTemplate);

    public override Type TransitionType => typeof(StatefulActionTransitionTemplate);

    /// <summary>Starts the actions if they don't run yet.</summary>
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

    /// <summary>The first question starts the conditions. They run on between the questions, and begin anew after a success.</summary>
    public bool CanStart(EventParticipant participant)
    {
        if (IsInProgress)
            return true;
        if (!CheckActionListComplete(m_startConditions, participant))
            return false;
        m_startConditions.CleanUp(participant);
        return true;
    }

    /// <summary>Asked anew, also while it runs.</summary>
    public bool StartConditionsHold(EventParticipant participant)
    {
        var hold = CheckActionListComplete(m_startConditions, participant);
        m_startConditions.CleanUp(participant);
        return hold;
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
