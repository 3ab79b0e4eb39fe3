namespace MORV.Client;

/// <summary>Finds the rewards of a board's quest. The last quest also gives the rewards of the board itself.</summary>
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

    /// <summary>Returns the board's own rewards, if it's a floor of the tower or the board of a bounty. Otherwise null.</summary>
    private static IReadOnlyList<SKUAmount>? FindPayOfBoard(BoardGameInstance game)
    {
        var session = game.GameSession;
        if (!session.IsTowerMode)
            return session.GetBounty(game.BoardTID)?.Rewards;
        var floor = session.BoardSaveData.TowerState.GetFloorOfBoard(game.BoardTID, session.TowerSettings);
        return session.TowerSettings.GetProgressionForTowerLevel(floor, session)?.BonusRewards;
    }
}
