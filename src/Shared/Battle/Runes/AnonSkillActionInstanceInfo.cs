namespace MORV.Shared;

/// <summary>The context of events that don't belong to a skill, augment or talent, such as the start of a wave.</summary>
public sealed class AnonSkillActionInstanceInfo : SkillActionInstanceInfo
{
    /// <param name="side">The side whose runes react to the event.</param>
    public AnonSkillActionInstanceInfo(CombatInstance combat, CombatTeamID side, EventData eventData)
        : base(combat, new EventParticipant(
        combat.GameSession, new CombatTargetData(Nobody(combat, side)), new SkillDamageRecord(), eventData))
    {
    }

    public override ProgressionSaveData? Progress => null;
    public override string LogIdentifier => "Anon";
    public override IReadOnlyList<int> TemplateDescriptors => [];

    public override bool WasActionActivated(int index) => false;

    private static CombatantInstance Nobody(CombatInstance combat, CombatTeamID side)
    {
        var nobody = new CombatantInstance(combat.GameSession) { CurrentTeam = side };
        nobody.SetCombat(combat);
        return nobody;
    }
}
