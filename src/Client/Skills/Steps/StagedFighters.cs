namespace MORV.Client;

/// <summary>Finds the figures and places on the table that the steps of a sequence refer to.</summary>
internal static class StagedFighters
{
    private const string MELEE_NODE = "MeleeNode";

    public static CombatantAppearanceVisual? Figure(this CombatantInstance? fighter) => fighter?.Visual as CombatantAppearanceVisual;

    public static CombatantInstance? Fighter(this SkillSequenceStepPlayer player, CombatTargetSelector who) =>
        player.CurrentTargets?.GetTarget(who);

    public static SceneObject? SceneNode(this SkillSequenceStepPlayer player, string name) =>
        (player.Combat.Stage as BattleStage)?.GetNodeNamed(name);

    /// <param name="overridePosition">Another place on the fighter's side, counted from 1, or 0 for the fighter's own.</param>
    public static SceneObject? Location(this SkillSequenceStepPlayer player, CombatantInstance fighter, CombatLocationType type,
        int overridePosition) => type == CombatLocationType.Melee
        ? fighter.Figure()?.GetNodeNamed(MELEE_NODE)
        : (player.Combat.Stage as BattleStage)?.GetNode(
            fighter.OriginalTeam, type, overridePosition != 0 ? overridePosition : fighter.PositionIndex + 1);
}
