namespace MORV.Shared;

/// <summary>A team of the player's own heroes.</summary>
public sealed class LocalPlayerTeam : CombatTeam
{
    public LocalPlayerTeam() { }

    public LocalPlayerTeam(GameSession session, IEnumerable<string> inventoryIDs) : base(session, inventoryIDs) { }

    public override StatsComponent.EvaluatorType TeamType => StatsComponent.EvaluatorType.Player;

    [JsonIgnore] public override bool AddCombatantsToLedger => true;

    /// <returns>Null if there are no ids.</returns>
    public static LocalPlayerTeam? Create(GameSession session, IReadOnlyList<string>? inventoryIDs) =>
        inventoryIDs is { Count: > 0 } ? new LocalPlayerTeam(session, inventoryIDs) : null;

    /// <summary>Updates the team with all changes to the heroes since it was created.</summary>
    public void ResyncWithSaveData(GameSession session)
    {
        for (var slot = 0; slot < CombatantCount; slot++)
            Place(FindHero(session, GetCombatant(slot)?.InventoryID), slot);
        RefreshInventory(session);
    }
}
