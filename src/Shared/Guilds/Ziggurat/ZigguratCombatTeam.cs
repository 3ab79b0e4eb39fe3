namespace MORV.Shared;

/// <summary>The heroes with whom a member attacks on the ziggurat.</summary>
public sealed class ZigguratCombatTeam : CombatTeam
{
    public ZigguratCombatTeam()
    {
    }

    public ZigguratCombatTeam(GameSession session, IEnumerable<string> inventoryIDs, bool omitInventoryData)
        : base(session, inventoryIDs, omitInventoryData)
    {
    }

    public override StatsComponent.EvaluatorType TeamType => StatsComponent.EvaluatorType.Player;

    /// <summary>As they stand before the last enemy.</summary>
    public override List<CombatantSaveData?> GetCombatantsInDisplayOrder(GameSession session) =>
        GetCombatantsInDisplayOrder(
            session, session.Loader.LoadAsset<EncounterCardTemplate>(session.ZigguratSettings.m_stage3Encounter), CombatTeamID.Player);
}
