using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Winning a section of the tower that was cleared before, without playing it.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class TowerAutoWinCalls(Call call)
{
    public InventoryModifyingResponseMessage ProcessTowerAutoWinResults(TowerAutoWinReqestMessage asked)
    {
        var session = call.Session;
        var settings = call.Session.TowerSettings;
        var tower = TowerCalls.PayEntrance(call, asked.TowerFloor, AccountingHelpers.TOWER_AUTO_WIN);
        Refusal.Unless(!tower.SessionActive && tower.HasAutoWinUnlocked(asked.TowerFloor, settings), AutoWinForbidden);
        Refusal.Unless(VipProgressionCostTemplate.GetTowerAutoWinEnabled(session), FailedVIPLevelRequirement);

        // The fights that are rewarded are spread evenly over the floors.
        var top = settings.GetFinalFloorOfSection(asked.TowerFloor);
        List<SKUAmount> rewards = [];
        for (var fight = 0; fight < settings.AutoWinEncounterNumber; fight++)
        {
            var floor = asked.TowerFloor + fight % settings.NumBoardsPerSection;
            Add(settings.GetRewardsByName(TowerSettings.TOWER_ENCOUNTER_REWARD_SET_NAME, floor));
        }

        for (var floor = asked.TowerFloor; floor <= top; floor++)
            Add(settings.GetProgressionForTowerLevel(floor, session)?.BonusRewards);
        new GrantContext(call.Changes, AccountingHelpers.TOWER_AUTO_WIN) { Team = GetLearners(asked) }.Grant(rewards);

        tower.m_currentSessionFloorIndex = top;
        session.BoardSaveData.UpdateTowerBoardComplete();
        call.Changes.Events.PostEvent(new GameModeEnteredData(GameModeEnteredProgressCounter.TOWER));
        return new();

        void Add(IEnumerable<SKUAmount>? more)
        {
            foreach (var reward in more ?? [])
                AccountingHelpers.AddToSKUList(reward.ID, reward.Amount, rewards);
        }
    }

    /// <summary>Returns the heroes who learn something in this section, if there is anything to learn. Their team has to be strong enough.</summary>
    private List<string> GetLearners(TowerAutoWinReqestMessage asked)
    {
        var settings = call.Session.TowerSettings;
        if (settings.GetTalentTier(asked.TowerFloor, call.Session) is null)
            return [];

        var power = call.Team(asked.CombatTeam, settings.TowerModeDescriptor).GetTeamPower(call.Session);
        Refusal.Unless(
            power >= settings.GetProgressionForTowerLevel(asked.TowerFloor, call.Session)?.InstantWinPowerReq, PowerReqNotMet);
        return asked.CombatTeam;
    }
}
