namespace MORV.Client;

// Commands for teams, for the wounds of heroes, and for resetting the player's progress or unlocking the tower.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Print Board Team")]
    private void PrintBoardTeam() => PrintTeam(Session.BoardTeam);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Set Board Team")]
    private void SetBoardTeam(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant1 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant2 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant3 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant4 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant5 = null) =>
        Player.CSRSetBoardTeam(TeamOf(combatant1, combatant2, combatant3, combatant4, combatant5), new CSRNetworkErrorHandler(
            () => SetBoardTeam(combatant1, combatant2, combatant3, combatant4, combatant5)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Print Dungeon Team")]
    private void PrintDungeonTeam([CSRParameterTID(typeof(DungeonTemplate))] int dungeonTID)
    {
        if (Session.GetTeamByType(dungeonTID) is { Count: > 0 } team)
            PrintTeam(team);
        else
            CSR.SubSys.Error($"No team found for dungeon: {dungeonTID}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Set Dungeon Team")]
    private void SetDungeonTeam(
        [CSRParameterTID(typeof(DungeonTemplate))] int dungeonTID,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant1 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant2 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant3 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant4 = null,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant5 = null) =>
        Player.CSRSetTeamByType(dungeonTID, TeamOf(combatant1, combatant2, combatant3, combatant4, combatant5), new CSRNetworkErrorHandler(
            () => SetDungeonTeam(dungeonTID, combatant1, combatant2, combatant3, combatant4, combatant5)));

    [CSRCommand(m_docsURL = DOC_URL, m_description = "Sets all combatants health to specific percentage")]
    private void SetAllCombatantHealthPerc([CSRParameterFloatRange(0, 1)] float healthPerc) => Player.CSRSetCombatantHealthPerc(
        InventoryHelpers.BAD_INVENTORY_GUID_STR, healthPerc, new CSRNetworkErrorHandler(() => SetAllCombatantHealthPerc(healthPerc)));

    [CSRCommand(m_docsURL = DOC_URL, m_description = "Sets a combatants health to specific percentage")]
    private void SetCombatantHealthPerc(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant,
        [CSRParameterFloatRange(0, 1)] float healthPerc)
    {
        if (combatant is null)
            CSR.SubSys.Error("Combatant is null");
        else
            Player.CSRSetCombatantHealthPerc(
                combatant.InventoryID, healthPerc, new CSRNetworkErrorHandler(() => SetCombatantHealthPerc(combatant, healthPerc)));
    }

    /// <summary>Prints the value. Like the errors, it is logged as an error.</summary>
    [CSRCommand(m_docsURL = DOC_URL, m_description = "Prints a combatant's health to the console")]
    private void PrintCombatantHealthPerc(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant) =>
        CSR.SubSys.Error(combatant is null ? "Combatant is null"
            : Session.GetCombatantSaveData(combatant.InventoryID) is { } hero ? $"HealthPerc = {hero.m_remainingHealthPerc}"
            : $"can't find combatant with id: {combatant.InventoryID}");

    [CSRCommand(m_docsURL = DOC_URL, m_description = "Turns on/off display of the combatants ID for ease of debugging")]
    private void FlipCombatantNameDebug() => Player.CSRCombatantDebug = !Player.CSRCombatantDebug;

    [CSRCommand(m_docsURL = DOC_URL, m_description = "Unlock all tower floors")]
    private void UnlockAllTowerFloors([CSRParameterBool] bool completeFloors) =>
        Player.CSRUnlockAllTowerFloors(completeFloors, new CSRNetworkErrorHandler(() => UnlockAllTowerFloors(completeFloors)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Resets any progress that is set to true")]
    private void ResetProgress([CSRParameterBool] bool combatants, [CSRParameterBool] bool inventory, [CSRParameterBool] bool boards) =>
        Player.CSRResetProgress(combatants, inventory, boards, new CSRNetworkErrorHandler(() => ResetProgress(combatants, inventory, boards)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Resets all combatants")]
    private void ResetProgressCombatants() => ResetProgress(combatants: true, inventory: false, boards: false);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Resets all inventories")]
    private void ResetProgressInventory() => ResetProgress(combatants: false, inventory: true, boards: false);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Resets all boards")]
    private void ResetProgressBoards() => ResetProgress(combatants: false, inventory: false, boards: true);

    /// <summary>Returns the heroes' inventory ids. An empty string stands for an empty place.</summary>
    private static List<string> TeamOf(params CombatantSaveData?[] heroes) => [.. heroes.Select(hero => hero?.InventoryID ?? "")];

    private static void PrintTeam(IEnumerable<string> team)
    {
        foreach (var (place, inventoryID) in team.Index())
            CSR.SubSys.Status($"{place} = {inventoryID}");
    }
}
