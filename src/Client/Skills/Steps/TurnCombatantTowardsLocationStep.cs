namespace MORV.Client;

/// <summary>Turns a figure towards a fighter, or towards a place in a line.</summary>
public sealed class TurnCombatantTowardsLocationStep : AimedMotionStep
{
    public Curve? m_rotationCurve;

    protected override void Start(SkillSequenceStepPlayer player, CombatantAppearanceVisual mover, Action done) =>
        mover.LookAt(Goal(player), m_duration, m_rotationCurve, done);
}
