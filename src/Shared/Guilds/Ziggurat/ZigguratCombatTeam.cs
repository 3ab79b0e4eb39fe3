namespace MORV.Shared;

/// <summary>The team of heroes with which a member attacks on the ziggurat.</summary>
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

    /// <summary>In the order in which they are shown with the last enemy.</summary>
    public override List<CombatantSaveData?> GetCombatantsInDisplayOrder(GameSession session) =>
        GetCombatantsInDisplayOrder(
            session, session.Loader.LoadAsset<EncounterCardTemplate>(session.ZigguratSettings.Stage3Encounter), CombatTeamID.Player);
}
