namespace MORV.Client;

/// <summary>Starts an effect for each target: on a figure, on the battlefield, or flying from one place to another.</summary>
public sealed class SpawnVFXStep : SkillSequenceStep
{
    [TemplateIDField(Required = true)] public int m_vfxTID;
    [EnumFlag] public CombatTargetSelectionFlags m_actionTargets;
    public NodeAnchoring m_anchoring;
    public CombatTargetSelector m_anchoringTarget;
    public string m_anchoringNodeName = "";
    public CombatTargetSelector m_moveStartTarget;
    public string m_moveStartNodeName = "";
    public CombatTargetSelector m_moveEndTarget;
    public string m_moveEndNodeName = "";
    public CombatTargetSelector m_facingTarget;
    public string m_facingNodeName = "";
    public float m_moveTime;

    public override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (player.Caster == null)
            return StepResult.Failed;

        foreach (var target in new TargetEnumerable(player.CurrentTargets, m_actionTargets))
        {
            if (target.Visual == null || Node(player, target, m_anchoringTarget, m_anchoringNodeName) is not { } anchor)
                continue;

            CombatVFX.SpawnVFX(m_vfxTID, m_anchoring, anchor,
                Node(player, target, m_moveStartTarget, m_moveStartNodeName),
                Node(player, target, m_moveEndTarget, m_moveEndNodeName),
                Node(player, target, m_facingTarget, m_facingNodeName), moveTime: m_moveTime);
        }
        return StepResult.Succeeded;
    }

    /// <summary>
    /// If the selector is a group that this step goes through, it stands for the current target. Any other group stands for its first
    /// fighter.
    /// </summary>
    private SceneObject? Node(SkillSequenceStepPlayer player, CombatantInstance target, CombatTargetSelector where, string name)
    {
        if (where == CombatTargetSelector.EnvironmentVFX)
            return player.SceneNode(name);

        var fighter = where switch
        {
            CombatTargetSelector.Caster => player.Caster,
            CombatTargetSelector.PrimaryTargets or CombatTargetSelector.SecondaryTargets
                when !m_actionTargets.ContainsSelector(where) => player.Fighter(where),
            _ => target,
        };
        return name == "" ? null : fighter.Figure()?.GetNodeNamed(name);
    }
}
