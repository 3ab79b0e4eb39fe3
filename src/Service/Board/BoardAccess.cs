using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Which boards a player may be on.</summary>
internal static class BoardAccess
{
    /// <summary>An event may shut under the player. This is told in plain words, as in the tower.</summary>
    private const PlayerDataResponseStatus VISIT_IS_OVER = TowerNotInSession;

    /// <exception cref="Refusal">The player hasn't got that far, or the board belongs to a run that isn't under way.</exception>
    public static void Check(GameSession session, int boardTID)
    {
        if (session.GetBoardState(boardTID)?.m_csrOpened == true)
            return;
        var campaign = session.BoardSettings.m_campaignBoardTIDs;
        if (campaign.Contains(boardTID))
        {
            Refusal.Unless(campaign.IndexOf(boardTID) <= campaign.IndexOf(session.CurrentCampaignBoard), InvalidBoard);
        }
        else if (session.TowerSettings.IsTowerBoard(boardTID))
        {
            Refusal.Unless(session.CurrentTowerBoardTID == boardTID, TowerNotInSession);

            // Only a poll or a call about the tower ends a run, and a game may send neither.
            Refusal.Unless(!session.BoardSaveData.TowerState.IsUpdateDue(session.TowerSettings, session.UtcNow), DungeonBlockedBySchedule);
        }
        else if (session.BountyBoardSettings.IsBountyBoard(boardTID))
        {
            Refusal.Unless(session.GetBounty(boardTID)?.IsUnderWay == true, InvalidBountyState);
        }
        else if (session.GetGameModeOfBoard(boardTID) is LootLagoonActivityTemplate)
        {
            // A turn that was begun in time is played to its end.
            Refusal.Unless(
                session.ActivitySaveData.LootLagoonSessionOpen || session.GetBoardState(boardTID)?.m_currentTurn is not null, VISIT_IS_OVER);
        }
        else if (session.GetGameModeOfBoard(boardTID) is TwilightHallsActivityTemplate halls)
        {
            // The fight that ends a walk may have a full drawer behind it.
            var data = session.ActivitySaveData;
            var isOpen = data.TwilightHallsSessionActive || session.GetBoardState(boardTID)?.m_currentTurn?.State is RollStashRewardsState;
            Refusal.Unless(isOpen && halls.GetDifficultyLevel(data.CurrentTwilightHallsDifficulty)?.BoardTID == boardTID, VISIT_IS_OVER);
        }
        else
        {
            Refusal.Unless(session.AdventureMapSettings.IsBoardUnlocked(session, boardTID), InvalidBoard);
        }
    }
}
