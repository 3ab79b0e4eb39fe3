namespace MORV.Client;

// Commands for the player's heroes.
public sealed partial class CSRCommands
{
    /// <summary>The game modes that heroes can be hired for.</summary>
    private static IEnumerable<CSRParameterValue> GameModeTIDs() =>
        from modeTID in Session.GameSettings.GameModeTIDs
        let mode = Session.Loader.LoadAsset<TemplateObject>(modeTID)
        where mode is IGameMode
        select new CSRParameterValue(modeTID, mode.name);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Adds a lot of combatants to inventory")]
    private void AddCombatant([CSRParameterTID(typeof(CombatantTemplate))] int tid)
    {
        if (tid != 0)
            PlayerDataManager.Instance.CSRAddCombatants(tid, 1, 0, new CSRNetworkErrorHandler(() => AddCombatant(tid)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL,
        m_description = "Adds a mercenary combatant for a specified game mode to inventory")]
    private void AddMercenary(
        [CSRParameterTID(typeof(CombatantTemplate))] int tid,
        [CSRParameterOption(typeof(CSRCommands), nameof(GameModeTIDs))] int allowedTeamTypeTID)
    {
        if (tid != 0 && allowedTeamTypeTID != 0)
            PlayerDataManager.Instance.CSRAddCombatants(
                tid, 1, allowedTeamTypeTID, new CSRNetworkErrorHandler(() => AddMercenary(tid, allowedTeamTypeTID)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Prints combatants to console")]
    private void PrintCombatants()
    {
        foreach (var hero in Session.Combatants)
            CSR.SubSys.Status($"ID: {hero.InventoryID} Details: {hero}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes a combatant from inventory")]
    private void RemoveCombatant([CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatantSave)
    {
        if (combatantSave is null)
            CSR.SubSys.Status("Combatant was null.");
        else
            PlayerDataManager.Instance.CSRRemoveCombatant(
                combatantSave.InventoryID, new CSRNetworkErrorHandler(() => RemoveCombatant(combatantSave)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes all combatants of a TID from inventory")]
    private void RemoveCombatants([CSRParameterTID(typeof(CombatantTemplate))] int combatantTID) =>
        PlayerDataManager.Instance.CSRRemoveCombatants(combatantTID, new CSRNetworkErrorHandler(() => RemoveCombatants(combatantTID)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes all combatants from inventory")]
    private void RemoveAllCombatants() =>
        PlayerDataManager.Instance.CSRRemoveAllCombatants(new CSRNetworkErrorHandler(RemoveAllCombatants));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Unlocks all combatants")]
    private void UnlockAllCombatants() =>
        PlayerDataManager.Instance.CSRUnlockAllCombatants(new CSRNetworkErrorHandler(UnlockAllCombatants));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Unlocks a combatant")]
    private void UnlockCombatant([CSRParameterTID(typeof(CombatantTemplate))] int combatantTID) =>
        PlayerDataManager.Instance.CSRUnlockCombatant(combatantTID, new CSRNetworkErrorHandler(() => UnlockCombatant(combatantTID)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Sets the XP of an Combatant")]
    private void SetCombatantXP(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatantSave,
        [CSRParameterIntRange(0, 10000)] int xp)
    {
        if (combatantSave is null)
            CSR.SubSys.Status(ITEM_WAS_NULL);
        else
            PlayerDataManager.Instance.CSRSetCombatantXP(
                combatantSave.InventoryID, xp, new CSRNetworkErrorHandler(() => SetCombatantXP(combatantSave, xp)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "sets the progress of an Combatant")]
    private void SetCombatantProgress(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant,
        [CSRParameterEnum(typeof(ProgressionType))] ProgressionType forProgression, [CSRParameterIntRange(0, 1000)] int value)
    {
        if (combatant is null)
            CSR.SubSys.Status(ITEM_WAS_NULL);
        else
            PlayerDataManager.Instance.CSRSetCombatantProgress(
                combatant.InventoryID, forProgression, value,
                new CSRNetworkErrorHandler(() => SetCombatantProgress(combatant, forProgression, value)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "sets the progress of all Combatants")]
    private void SetAllCombatantsProgress(
        [CSRParameterEnum(typeof(ProgressionType))] ProgressionType forProgression, [CSRParameterIntRange(0, 1000)] int value) =>
        PlayerDataManager.Instance.CSRSetAllCombatantsProgress(
            forProgression, value, new CSRNetworkErrorHandler(() => SetAllCombatantsProgress(forProgression, value)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "sets the progress of an Combatant")]
    private void RecalculateHeroRank() =>
        PlayerDataManager.Instance.CSRRecalculateHeroRank(new CSRNetworkErrorHandler(RecalculateHeroRank));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL,
        m_description = "Prints item inventory that is equipped to the specified combatant to console")]
    private void PrintItemInventoryForCombatantTID([CSRParameterTID(typeof(CombatantTemplate))] int combatantTID)
    {
        if (Session.GetCombatantSaveDataByTID(combatantTID) is not { } hero)
            return;
        foreach (var item in Session.ItemSaveDatas.Where(item => item.EquippedToCombatant == hero.InventoryID))
            CSR.SubSys.Status($"{item.GetTemplate(Session.Loader)?.name} TID: {item.ItemTID} InvID: {item.InventoryID}");
    }
}
