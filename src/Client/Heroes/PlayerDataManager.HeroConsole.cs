using System.Runtime.CompilerServices;

namespace MORV.Client;

// Heroes, teams and levels, for the developer's commands.
public sealed partial class PlayerDataManager
{
    /// <param name="allowedTeamTypeTID">0: a hero of the player's own; else a mercenary for that game mode.</param>
    public void CSRAddCombatants(int combatantTID, int count, int allowedTeamTypeTID, NetworkErrorHandler errorHandler) => SendConsoleCommand(
        new CSRAddCombatantsRequestMessage { CombatantTID = combatantTID, Count = count, AllowedTeamTypeTID = allowedTeamTypeTID },
        errorHandler);

    public void CSRRemoveCombatant(string inventoryID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRRemoveCombatantRequestMessage { InventoryID = inventoryID }, errorHandler);

    /// <summary>All heroes of a template.</summary>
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

    /// <param name="inventoryID"><see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>: every hero.</param>
    /// <param name="healthPerc">From 0 to 1.</param>
    public void CSRSetCombatantHealthPerc(string inventoryID, float healthPerc, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetCombatantHealthPercRequestMessage(inventoryID, healthPerc), errorHandler);

    /// <summary>The team holds at once, and stays so if the call fails. One without any known hero changes nothing.</summary>
    /// <param name="inventoryIDs">Place by place. It is brought to the size of a team.</param>
    public void CSRSetBoardTeam(List<string> inventoryIDs, NetworkErrorHandler errorHandler)
    {
        if (!ValidateTeam(inventoryIDs))
            return;
        Session.SetBoardTeam(inventoryIDs);
        SendConsoleCommand(new CSRSetBoardTeamRequestMessage(inventoryIDs), errorHandler);
    }

    /// <param name="teamTypeTID">The game mode that keeps the team.</param>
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

    /// <summary>One step further.</summary>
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

    /// <param name="levelIndex">From 0.</param>
    public void CSRProgressSkillsForAllCombatants(
        int levelIndex, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRProgressAllSkillsRequestMessage { LevelIndex = levelIndex }, errorHandler, onSuccess);

    public void CSRSetPlayerLevel(int level, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new CSRSetPlayerLevelRequestMessage(level), errorHandler);

    /// <param name="level">From 0: the player reads one more.</param>
    public void CSRSetVipLevel(int level, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new CSRSetVipLevelRequestMessage(level + 1), errorHandler);

    public void CSRSetPlayerXP(int xp, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new AdjustPlayerXPRequestMessage { XP = xp }, errorHandler);

    public void CSRAddPlayerXP(int xp, NetworkErrorHandler errorHandler) =>
        SendProgressCommand(new AdjustPlayerXPRequestMessage { XP = xp }, errorHandler);

    public void CSRAddVipXP(int xp, NetworkErrorHandler errorHandler) => SendProgressCommand(new AdjustVipXPRequestMessage { XP = xp }, errorHandler);

    /// <summary>Screens hear of the player's level also when the answer leaves it as it was.</summary>
    private void SendProgressCommand(object message, NetworkErrorHandler errorHandler, [CallerMemberName] string call = "") =>
        SendConsoleCommand(message, errorHandler, answer =>
        {
            Session.UpdateUserData(null, csrForceUpdate: answer.UserDataMods is null);
            TryActivateBoardTurnEndUIs();
        }, call);

    /// <summary>Fills a short team with empty places and cuts a long one off. Whoever isn't there leaves an empty place.</summary>
    /// <returns>False: nobody is left.</returns>
    private static bool ValidateTeam(List<string> inventoryIDs)
    {
        var size = Session.GameSettings.m_maxTeamSize;
        var team = inventoryIDs.Concat(Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, size)).Take(size)
            .Select(id => GetCombatant(id) is null ? InventoryHelpers.BAD_INVENTORY_GUID_STR : id).ToList();
        inventoryIDs.Clear();
        inventoryIDs.AddRange(team);
        return team.Exists(id => !InventoryHelpers.IsBadInventoryID(id));
    }
}
