namespace MORV.Client;

/// <summary>Helpers for the lagoon's screens.</summary>
internal static class LootLagoonHelpers
{
    /// <summary>The names of the goblins' places in the board's layout, by goblin index.</summary>
    public static readonly IReadOnlyList<string> CAMERA_NODES = ["beachNode", "jungleNode", "oasisNode", "rockyNode"];

    public static string NodeOf(int goblinIndex) => CAMERA_NODES[Math.Clamp(goblinIndex, 0, CAMERA_NODES.Count - 1)];

    /// <summary>Returns the first part of a reward that can be shown, or null.</summary>
    public static MORVDisplayInfo? GetDisplayInfo(SKUAmount? reward) =>
        AccountingHelpers.GetDisplayInfos(Session, [reward]).OfType<MORVDisplayInfo>().FirstOrDefault();

    /// <summary>Returns the first combatant of an encounter, or null.</summary>
    public static CombatantTemplate? GetGoblin(EncounterCardTemplate? encounter) => Session.Loader.LoadAsset<CombatantTemplate>(
        encounter?.GetFirstAvailableWave(Session)?.Combatants.FirstOrDefault(slot => slot is { m_combatantTID: not tid.NULL })?.m_combatantTID ?? tid.NULL);
}
