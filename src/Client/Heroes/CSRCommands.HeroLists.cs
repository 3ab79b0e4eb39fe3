namespace MORV.Client;

// Where commands get their heroes from.
public sealed partial class CSRCommands
{
    private const string NO_HEROES_YET = "No GameSession to provide combatant IDs.";

    /// <summary>False, and a warning in the log, before the player's data has come: then there is no list to choose from.</summary>
    private static bool IsPlayerThere(string warning)
    {
        var isThere = PlayerDataManager.Instance.HasPlayerData;
        if (!isThere)
            CSR.SubSys.Warning(warning);
        return isThere;
    }

    /// <summary>The player's heroes. Last comes nobody: that command gets null.</summary>
    private static IEnumerable<CSRParameterValue>? SavedCombatantIDValues() => !IsPlayerThere(NO_HEROES_YET) ? null :
    [
        .. Session.Combatants.Select(hero => new CSRParameterValue(hero, hero.GetTemplate(Session.Loader)?.name ?? $"{hero.CombatantTID}")),
        new(null, "None"),
    ];
}
