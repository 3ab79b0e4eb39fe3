namespace MORV.Client;

/// <summary>Moves a figure in front of a fighter, or to a place in a line.</summary>
public sealed class MoveCombatantToLocationStep : AimedMotionStep
{
    public Curve? m_heightCurve;
    public Curve? m_distanceCurve;

    protected override void Start(SkillSequenceStepPlayer player, CombatantAppearanceVisual mover, Action done) =>
        mover.MoveToLocation(Goal(player), m_duration, m_distanceCurve, m_heightCurve, done);
}
