using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Which boards a player may be on.</summary>
internal static class BoardAccess
{
    /// <summary>The error if an event has closed while the player was on its board. It has a message of its own, as in the tower.</summary>
    private const PlayerDataResponseStatus VISIT_IS_OVER = TowerNotInSession;

    /// <exception cref="Refusal">The player hasn't got that far, or the board belongs to a run that isn't under way.</exception>
    public static void Check(GameSession session, int boardTID)
    {
        if (session.GetBoardState(boardTID)?.m_csrOpened == true)
            return;
        var campaign = session.BoardSettings.CampaignBoardTIDs;
        if (campaign.Contains(boardTID))
        {
            Refusal.Unless(campaign.IndexOf(boardTID) <= campaign.IndexOf(session.CurrentCampaignBoard), InvalidBoard);
        }
        else if (session.TowerSettings.IsTowerBoard(boardTID))
        {
            Refusal.Unless(session.CurrentTowerBoardTID == boardTID, TowerNotInSession);

            // A run ends only with a poll or a call about the tower, and the game may have sent neither.
            Refusal.Unless(!session.BoardSaveData.TowerState.IsUpdateDue(session.TowerSettings, session.UtcNow), DungeonBlockedBySchedule);
        }
        else if (session.BountyBoardSettings.IsBountyBoard(boardTID))
        {
            Refusal.Unless(session.GetBounty(boardTID)?.IsUnderWay == true, InvalidBountyState);
        }
        else if (session.GetGameModeOfBoard(boardTID) is LootLagoonActivityTemplate)
        {
            // A turn that began in time can be finished.
            Refusal.Unless(
                session.ActivitySaveData.LootLagoonSessionOpen || session.GetBoardState(boardTID)?.CurrentTurn is not null, VISIT_IS_OVER);
        }
        else if (session.GetGameModeOfBoard(boardTID) is TwilightHallsActivityTemplate halls)
        {
            // After the fight that ends a session, there may still be a full stash to open.
            var isOpen = session.ActivitySaveData.TwilightHallsSessionActive
                || session.GetBoardState(boardTID)?.CurrentTurn?.State is RollStashRewardsState;
            Refusal.Unless(isOpen && halls.GetBoardOfLatestSession(session) == boardTID, VISIT_IS_OVER);
        }
        else
        {
            Refusal.Unless(session.AdventureMapSettings.IsBoardUnlocked(session, boardTID), InvalidBoard);
        }
    }
}
