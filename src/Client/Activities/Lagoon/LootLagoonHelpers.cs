namespace MORV.Client;

/// <summary>What the screens of the lagoon share.</summary>
internal static class LootLagoonHelpers
{
    /// <summary>The places of the board that its layout names, by the index of the goblin who sits there.</summary>
    public static readonly IReadOnlyList<string> CAMERA_NODES = ["beachNode", "jungleNode", "oasisNode", "rockyNode"];

    public static string NodeOf(int goblinIndex) => CAMERA_NODES[Math.Clamp(goblinIndex, 0, CAMERA_NODES.Count - 1)];

    /// <summary>Null: nothing in it can be shown.</summary>
    public static MORVDisplayInfo? GetDisplayInfo(SKUAmount? reward) =>
        AccountingHelpers.GetDisplayInfos(Session, [reward]).OfType<MORVDisplayInfo>().FirstOrDefault();

    /// <summary>The first who fights; null: nobody does.</summary>
    public static CombatantTemplate? GetGoblin(EncounterCardTemplate? encounter) => Session.Loader.LoadAsset<CombatantTemplate>(
        encounter?.GetFirstAvailableWave(Session)?.Combatants.FirstOrDefault(slot => slot is { m_combatantTID: not tid.NULL })?.m_combatantTID ?? tid.NULL);
}
