namespace MORV.Shared;

/// <summary>A node that is complete once its actions have succeeded.</summary>
public sealed class StatefulActionNodeTemplate : NodeTemplate
{
    private readonly string m_notes = "";
    private readonly StatefulActionList m_actions = new();

    /// <summary>Notes for authors, which the game ignores.</summary>
    public string Notes => m_notes;

    public StatefulActionList Actions => m_actions;

    public override bool CheckComplete(EventParticipant participant) =>
        TutorialNodeGraphTemplate.CheckActionListComplete(m_actions, participant);

    public override void Exit(EventParticipant participant)
    {
        m_actions.CleanUp(participant);
        base.Exit(participant);
    }
}

/// <summary>A node that starts its actions when it is entered, but doesn't wait for them.</summary>
public sealed class ExecuteActionsOnEnterNodeTemplate : NodeTemplate
{
    private readonly string m_notes = "";
    private readonly StatefulActionList m_actions = new();

    public string Notes => m_notes;

    public StatefulActionList Actions => m_actions;

    public override void Enter(EventParticipant participant)
    {
        base.Enter(participant);
        TutorialNodeGraphTemplate.CheckActionListComplete(m_actions, participant);
    }

    public override void Exit(EventParticipant participant)
    {
        m_actions.CleanUp(participant);
        base.Exit(participant);
    }
}

/// <summary>A transition that opens once its actions have succeeded.</summary>
public sealed class StatefulActionTransitionTemplate : TransitionTemplate
{
    private readonly StatefulActionList m_actions = new();

    public StatefulActionList Actions => m_actions;

    public override bool CheckComplete(EventParticipant participant) =>
        TutorialNodeGraphTemplate.CheckActionListComplete(m_actions, participant);

    public override void Exit(EventParticipant participant)
    {
        m_actions.CleanUp(participant);
        base.Exit(participant);
    }
}

/// <summary>A node that contains a whole graph.</summary>
public sealed class NestedGraphNodeTemplate : NodeTemplate
{
    [TemplateIDField(typeof(NodeGraphTemplate))] private readonly int m_nestedGraph;
    [NonSerialized] private NodeGraphTemplate? m_running;

    public int NestedGraphTID => m_nestedGraph;

    public override object? SubObject => m_running;

    public override NodeStyle Style => NodeStyle.Hex;

    public override void Enter(EventParticipant participant)
    {
        base.Enter(participant);
        m_running = participant.LoadAsset<NodeGraphTemplate>(m_nestedGraph);
        m_running?.StartGraph(participant);
    }

    public override bool CheckComplete(EventParticipant participant) => m_running?.Evaluate() ?? true;

    public override void Exit(EventParticipant participant)
    {
        base.Exit(participant);
        m_running?.Reset();
        m_running = null;
    }
}

/// <summary>A note for authors.</summary>
public sealed class CommentNodeTemplate : NodeTemplate
{
    private readonly string m_comment = "New Comment";

    public override string Label => m_comment;

    public override NodeColor Color => NodeColor.Red;
}
