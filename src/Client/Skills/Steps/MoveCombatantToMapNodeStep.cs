namespace MORV.Client;

/// <summary>Moves a figure to a named place of the battlefield.</summary>
public sealed class MoveCombatantToMapNodeStep : MotionStep
{
    public string m_nodeName = "";
    public Curve? m_heightCurve;
    public Curve? m_distanceCurve;

    protected override void Start(SkillSequenceStepPlayer player, CombatantAppearanceVisual mover, Action done) =>
        mover.MoveToLocation(player.SceneNode(m_nodeName), m_duration, m_distanceCurve, m_heightCurve, done);
}
