namespace MORV.Client;

// Where commands get their heroes from.
public sealed partial class CSRCommands
{
    /// <summary>The player's heroes. Last comes nobody: that command gets null.</summary>
    private static IEnumerable<CSRParameterValue> SavedCombatantIDValues() =>
    [
        .. Session.Combatants.Select(hero => new CSRParameterValue(hero, hero.GetTemplate(Session.Loader)?.name ?? $"{hero.CombatantTID}")),
        new(null, "None"),
    ];
}
