namespace MORV.Client;

/// <summary>Turns a figure back to its original direction.</summary>
public sealed class RestoreCombatantRotationStep : MotionStep
{
    public Curve? m_rotationCurve;

    protected override void Start(SkillSequenceStepPlayer player, CombatantAppearanceVisual mover, Action done) =>
        mover.RestoreOriginalRotation(m_duration, m_rotationCurve, done);
}
