namespace MORV.Shared;

/// <summary>A node that tests its requirements when it is entered, and opens one of two transitions.</summary>
public sealed class PassFailNodeTemplate : NodeTemplate
{
    private readonly RequirementList m_requirements = [];
    private readonly PassTransitionTemplate? m_passTransition;
    private readonly FailTransitionTemplate? m_failTransition;
    [NonSerialized] private bool m_requirementsPassed;

    public override NodeColor Color => NodeColor.Teal;

    public override Type? TransitionTypeOverride => typeof(PassFailTransitionTemplate);

    public override IEnumerable<TransitionTemplate> Transitions =>
        base.Transitions.Concat(new TransitionTemplate?[] { m_passTransition, m_failTransition }.OfType<TransitionTemplate>());

    /// <summary>Also true if the transition that should open is missing.</summary>
    public override bool IsEndNode => base.IsEndNode || OpenTransition is null;

    private PassFailTransitionTemplate? OpenTransition => m_requirementsPassed ? m_passTransition : m_failTransition;

    public override void Enter(EventParticipant participant)
    {
        base.Enter(participant);
        m_requirementsPassed = m_requirements.TestRequirement(participant);
        OpenTransition?.EnableTransition();
    }

    public override void Exit(EventParticipant participant)
    {
        m_requirementsPassed = false;
        base.Exit(participant);
    }
}

/// <summary>A transition that is open once its node has enabled it.</summary>
public abstract class PassFailTransitionTemplate : TransitionTemplate
{
    [NonSerialized] private bool m_useTransition;

    public void EnableTransition() => m_useTransition = true;

    public override bool CheckComplete(EventParticipant participant) => m_useTransition;

    public override void Exit(EventParticipant participant)
    {
        m_useTransition = false;
        base.Exit(participant);
    }
}

public sealed class PassTransitionTemplate : PassFailTransitionTemplate
{
    public override Color Color => new(0, 1, 0);

    public override Color SelectedColor => new(0.8f, 1, 0.8f);
}

public sealed class FailTransitionTemplate : PassFailTransitionTemplate
{
    public override Color Color => new(1, 0, 0);

    public override Color SelectedColor => new(1, 0.6f, 0.6f);
}
