namespace MORV.Client;

// Commands for the fighters of the current battle.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "print a inventory an in combat combatant")]
    private void PrintCombatantInventoryInCombat(
        [CSRParameterEnum(typeof(CombatTeamID))] CombatTeamID teamID, [CSRParameterIntRange(0, 100)] int position)
    {
        if (FindFighter(teamID, position) is not { } fighter)
            return;
        CSR.SubSys.Status($"{fighter.Template?.name} has {fighter.Items.Count} items:");
        foreach (var item in fighter.Items)
            CSR.SubSys.Status($"{item.Template.name} TID: {item.Template.TID} InvID: {item.SaveData?.InventoryID}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "print a stat value for a combatant")]
    private void PrintCombatCombatantStat(
        [CSRParameterEnum(typeof(CombatTeamID))] CombatTeamID teamID, [CSRParameterIntRange(0, 100)] int position,
        [CSRParameterTID(typeof(StatTemplate))] int statTID)
    {
        if (FindFighter(teamID, position) is { } fighter)
            CSR.SubSys.Status($"{fighter.StatsContainer?.GetStatValue(statTID)}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "print the initiative value for a combatant")]
    private void PrintCombatantInitiative(
        [CSRParameterEnum(typeof(CombatTeamID))] CombatTeamID teamID, [CSRParameterIntRange(-1, 100)] int position)
    {
        var fighters = CurrentBattle?.AllCombatants.Where(fighter => (teamID == CombatTeamID.All || fighter.OriginalTeam == teamID)
            && (position < 0 || fighter.PositionIndex == position));
        var text = string.Concat((fighters ?? []).Select(
            fighter => $"{fighter.CurrentTeam} - pos {fighter.PositionIndex} - Initiative {fighter.CurrentInitiative}\n"));
        if (text.Length > 0)
            CSR.SubSys.Status(text);
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "set the initiative value for a combatant")]
    private void SetCombatantInitiative(
        [CSRParameterEnum(typeof(CombatTeamID))] int teamID, [CSRParameterIntRange(0, 20)] int position,
        [CSRParameterIntRange(0, 5000)] int initiative) =>
        FindBattle("You must be in the combat phase to set combatant initiative")
            ?.CSRSetCombatantInitiative((CombatTeamID)teamID, position, initiative);

    /// <summary>Finds a fighter by its original team and its position.</summary>
    private static CombatantInstance? FindFighter(CombatTeamID teamID, int position) =>
        CurrentBattle?.AllCombatants.FirstOrDefault(fighter => fighter.OriginalTeam == teamID && fighter.PositionIndex == position);
}
