namespace MORV.Client;

/// <summary>What a quest of the board pays. The last one also brings what the board itself does.</summary>
internal static class QuestRewards
{
    public static List<DisplayInfo> Of(BoardQuestGoalInstance goal, BoardGameInstance game)
    {
        List<DisplayInfo> promised = [];
        goal.GetRewardDisplayInfo(game.CreateBoardParticipant(), promised);
        if (goal.Quest is BoardStoryQuest quest
            && game.CurrentBoardInstance.Template.GetStoryStep(quest.GetNextStoryStep(goal.StoryStepIndex)) is null)
            promised.AddRange(AccountingHelpers.GetDisplayInfos(game.GameSession, FindPayOfBoard(game)));
        return promised;
    }

    /// <summary>Of a floor of the tower, or of a hunt, whose notice promises it. Null: the board pays nothing itself.</summary>
    private static IReadOnlyList<SKUAmount>? FindPayOfBoard(BoardGameInstance game)
    {
        var session = game.GameSession;
        if (!session.IsTowerMode)
            return session.GetBounty(game.BoardTID)?.m_rewards;
        var floor = session.BoardSaveData.TowerState.GetFloorOfBoard(game.BoardTID, session.TowerSettings);
        return session.TowerSettings.GetProgressionForTowerLevel(floor, session)?.m_bonusRewards;
    }
}
