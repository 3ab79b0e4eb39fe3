using System.Runtime.CompilerServices;

namespace MORV.Client;

// Calls about heroes, teams and levels for console commands.
public sealed partial class PlayerDataManager
{
    /// <param name="allowedTeamTypeTID">0 for the player's own heroes; otherwise they are mercenaries for this game mode.</param>
    public void CSRAddCombatants(int combatantTID, int count, int allowedTeamTypeTID, NetworkErrorHandler errorHandler) => SendConsoleCommand(
        new CSRAddCombatantsRequestMessage { CombatantTID = combatantTID, Count = count, AllowedTeamTypeTID = allowedTeamTypeTID },
        errorHandler);

    public void CSRRemoveCombatant(string inventoryID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRRemoveCombatantRequestMessage { InventoryID = inventoryID }, errorHandler);

    /// <summary>Removes all heroes of a template.</summary>
    public void CSRRemoveCombatants(int combatantTID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRRemoveCombatantsRequestMessage(combatantTID), errorHandler);

    public void CSRRemoveAllCombatants(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    public void CSRUnlockCombatant(int combatantTID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRUnlockCombatantRequestMessage(combatantTID), errorHandler);

    public void CSRUnlockAllCombatants(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    public void CSRSetCombatantXP(string inventoryID, int xp, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetCombatantXPRequestMessage { InventoryID = inventoryID, XP = xp }, errorHandler);

    public void CSRSetCombatantProgress(string inventoryID, ProgressionType forProgression, int progress, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(
            new CSRSetCombatantProgressRequestMessage { InventoryID = inventoryID, ForProgression = forProgression, Progress = progress },
            errorHandler);

    public void CSRSetAllCombatantsProgress(ProgressionType forProgression, int progress, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetCombatantProgressRequestMessage { ForProgression = forProgression, Progress = progress }, errorHandler);

    public void CSRRecalculateHeroRank(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    /// <param name="inventoryID"><see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/> for all heroes.</param>
    /// <param name="healthPerc">From 0 to 1.</param>
    public void CSRSetCombatantHealthPerc(string inventoryID, float healthPerc, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetCombatantHealthPercRequestMessage(inventoryID, healthPerc), errorHandler);

    /// <summary>Changes the team at once, and doesn't change it back if the call fails. Does nothing if none of the heroes is known.</summary>
    /// <param name="inventoryIDs">In the order of the positions. The list is adjusted to the size of a team.</param>
    public void CSRSetBoardTeam(List<string> inventoryIDs, NetworkErrorHandler errorHandler)
    {
        if (!ValidateTeam(inventoryIDs))
            return;
        Session.SetBoardTeam(inventoryIDs);
        SendConsoleCommand(new CSRSetBoardTeamRequestMessage(inventoryIDs), errorHandler);
    }

    /// <param name="teamTypeTID">The game mode to which the team belongs.</param>
    /// <inheritdoc cref="CSRSetBoardTeam"/>
    public void CSRSetTeamByType(int teamTypeTID, List<string> inventoryIDs, NetworkErrorHandler errorHandler)
    {
        if (!ValidateTeam(inventoryIDs))
            return;
        Session.SetTeamByType(teamTypeTID, inventoryIDs);
        SendConsoleCommand(new CSRSetTeamByTypeRequestMessage(teamTypeTID, inventoryIDs), errorHandler);
    }

    public void CSRAddTalent(string combatantInvID, int talentTreeTID, int nodeIndex, NetworkErrorHandler errorHandler) => SendConsoleCommand(
        new BuyTalentRequestMessage { CombatantInvID = combatantInvID, TalentTreeTID = talentTreeTID, NodeIndex = nodeIndex }, errorHandler);

    public void CSRAddTalentPoints(string combatantInvID, int numPoints, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRAddTalentPointsRequestMessage { CombatantInvID = combatantInvID, NumPoints = numPoints }, errorHandler);

    public void CSRResetTalents(string combatantInvID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new ResetTalentsRequestMessage { CombatantInvID = combatantInvID }, errorHandler);

    /// <summary>Raises a skill by one step.</summary>
    public void CSRProgressSkill(string combatantInvID, int skillTID, ProgressionType forProgression,
        Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ProgressSkillRequestMessage
        {
            InventoryID = combatantInvID,
            SkillTID = skillTID,
            ForProgression = forProgression,
            ProgressionDelta = 1,
        };
        SendConsoleCommand(message, errorHandler, onSuccess);
    }

    /// <param name="levelIndex">Counted from 0.</param>
    public void CSRProgressSkillsForAllCombatants(
        int levelIndex, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRProgressAllSkillsRequestMessage { LevelIndex = levelIndex }, errorHandler, onSuccess);

    public void CSRSetPlayerLevel(int level, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new CSRSetPlayerLevelRequestMessage(level), errorHandler);

    /// <param name="level">Counted from 0, so the player sees a number that is one higher.</param>
    public void CSRSetVipLevel(int level, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new CSRSetVipLevelRequestMessage(level + 1), errorHandler);

    [PublicAPI]
    public void CSRSetPlayerXP(int xp, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new AdjustPlayerXPRequestMessage { XP = xp }, errorHandler);

    public void CSRAddPlayerXP(int xp, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new AdjustPlayerXPRequestMessage { XP = xp }, errorHandler);

    public void CSRAddVipXP(int xp, NetworkErrorHandler errorHandler) => SendProgressCommand(new AdjustVipXPRequestMessage { XP = xp }, errorHandler);

    /// <summary>Adjusts the list to the size of a team, with empty places for heroes who are missing or unknown.</summary>
    /// <returns>False if nobody is left.</returns>
    public static bool ValidateTeam(List<string> inventoryIDs)
    {
        var size = Session.GameSettings.MaxTeamSize;
        var team = inventoryIDs.Concat(Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, size)).Take(size)
            .Select(id => GetCombatant(id) is null ? InventoryHelpers.BAD_INVENTORY_GUID_STR : id).ToList();
        inventoryIDs.Clear();
        inventoryIDs.AddRange(team);
        return team.Exists(id => !InventoryHelpers.IsBadInventoryID(id));
    }

    /// <summary>Screens are notified of the player's level even if the answer hasn't changed it.</summary>
    private void SendProgressCommand(object message, NetworkErrorHandler errorHandler, [CallerMemberName] string call = "") =>
        SendConsoleCommand(message, errorHandler, answer =>
        {
            Session.UpdateUserData(null, csrForceUpdate: answer.UserDataMods is null);
            TryActivateBoardTurnEndUIs();
        }, call);
}
