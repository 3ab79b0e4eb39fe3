namespace MORV.Shared;

/// <summary>The player's own heroes.</summary>
public sealed class LocalPlayerTeam : CombatTeam
{
    public LocalPlayerTeam() { }

    public LocalPlayerTeam(GameSession session, IEnumerable<string> inventoryIDs) : base(session, inventoryIDs) { }

    public override StatsComponent.EvaluatorType TeamType => StatsComponent.EvaluatorType.Player;

    [JsonIgnore] public override bool AddCombatantsToLedger => true;

    /// <returns>Null without ids.</returns>
    public static LocalPlayerTeam? Create(GameSession session, IReadOnlyList<string>? inventoryIDs) =>
        inventoryIDs is { Count: > 0 } ? new LocalPlayerTeam(session, inventoryIDs) : null;

    /// <summary>Takes up what has happened to the heroes since the team was made.</summary>
    public void ResyncWithSaveData(GameSession session)
    {
        for (var slot = 0; slot < CombatantCount; slot++)
            Place(FindHero(session, GetCombatant(slot)?.m_inventoryID), slot);
        RefreshInventory(session);
    }
}
