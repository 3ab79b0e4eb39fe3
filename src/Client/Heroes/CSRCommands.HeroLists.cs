namespace MORV.Client;

// The lists of heroes from which commands let the developer choose.
public sealed partial class CSRCommands
{
    private const string NO_HEROES_YET = "No GameSession to provide combatant IDs.";

    /// <summary>Whether the player's data has been loaded. If not, logs a warning, because there is no list to choose from.</summary>
    private static bool IsPlayerThere(string warning)
    {
        var isThere = PlayerDataManager.Instance.HasPlayerData;
        if (!isThere)
            CSR.SubSys.Warning(warning);
        return isThere;
    }

    /// <summary>The player's heroes. The last entry stands for nobody, and passes null to the command.</summary>
    private static IEnumerable<CSRParameterValue>? SavedCombatantIDValues() => !IsPlayerThere(NO_HEROES_YET) ? null :
    [
        .. Session.Combatants.Select(hero => new CSRParameterValue(hero, hero.GetTemplate(Session.Loader)?.name ?? $"{hero.CombatantTID}")),
        new(null, "None"),
    ];
}
