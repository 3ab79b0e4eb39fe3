namespace MORV.Tests;

internal sealed class BoardLines : ConsoleLines
{
    private static readonly int sm_candleRow = TestContent.Id("boards/candle-row"), sm_lowTide = TestContent.Id("boards/low-tide"),
        sm_clock = TestContent.Id("boards/the-stopped-clock"), sm_debt = TestContent.Id("cards/meetings/an-old-debt");

    public override IReadOnlyList<string> MayDiverge => ["InvalidateCurrentTurn"];

    private static BoardGameInstance? Game => (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame;

    private static GameBoardStateSaveData State => Game!.SaveData;

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("PrintStoryStepIndex", Says: "Must be in the BoardGamePhase to see the current story step index");
        yield return new($"CompleteCampaignBoard {sm_lowTide}", Says: "Must complete tutorial board first. Please use SkipFTUE");

        // A board far ahead in the campaign.
        yield return new($"LoadBoard {sm_lowTide} 3", () => IsLaidOut(sm_lowTide, step: 3));
        yield return new("PrintStoryStepIndex", Says: "Current Story Step Index: 3");
        yield return new("ResetBoard", Says: "You must be in the home phase to reset a board");
        yield return new("AdvanceBoardStoryStep", () => IsLaidOut(sm_lowTide, step: 4));
        yield return new("SetStashSeed 7", () => State.LastStashSeed == 7);
        yield return new($"AddStashXP {Session.BoardSettings.MaxStashXP}", () => State.CurrentTurn?.State is RollStashRewardsState);

        // Commands for the token, and for the tiles and cards that it meets.
        yield return new($"LoadBoard {sm_candleRow} 0", () => IsLaidOut(sm_candleRow));
        new BoardPlayer(game, sm_candleRow).Continue();
        yield return new("MovePlayerToken 1", () => State is { PlayerTileIndex: 1, CurrentTurn: null } && BoardHUDUI.Current!.CanRoll);
        yield return new("PrintPlayerTileIndex", Says: "Player Tile Index:1");
        yield return new("MovePlayerToken 2 true", UIManager.Instance.IsOpen<MessageBox>); // the service refuses the move
        game.Click("MessageBox/cancel");
        yield return new($"LoadBoard {sm_candleRow} 0", () => IsLaidOut(sm_candleRow) && State.CurrentTurn is null);
        new BoardPlayer(game, sm_candleRow).Continue();
        yield return new("MovePlayerToken 1", () => State is { PlayerTileIndex: 1, CurrentTurn: null } && BoardHUDUI.Current!.CanRoll);
        yield return new("OverrideDrawnCard an-old-debt");
        yield return new("MovePlayerToken 1", () => State.CurrentTurn?.State is PlayCardState { CardTID: var card } && card == sm_debt);
        yield return new($"InvalidateCurrentTurn {sm_candleRow}");
        game.Click("AdventureCardUI/m_choiceButtons"); // the service knows nothing of that card any more
        game.Click("MessageBox/confirm");
        game.RunUntil(() => GameManager.Instance.PreviousGamePhase is LobbyPhase); // everything is loaded again, and the title continues by itself
        new BoardPlayer(game, sm_candleRow).Continue();
        yield return new("PrintPlayerTileIndex", Says: "Player Tile Index:2");
        yield return new($"LoadBoard {sm_candleRow} 0", () => IsLaidOut(sm_candleRow) && State.CurrentTurn is null);
        new BoardPlayer(game, sm_candleRow).Continue();
        yield return new("CompleteStoryQuest 9", Says: "step 0does not have a quest at index: 9");
        yield return new("CompleteStoryQuest", () => State.StoryStepIndex == 1);

        // The current board is set up again, and then its story is completed.
        yield return new("ResetProgressBoards", () => IsLaidOut(sm_candleRow) && State is { PlayerTileIndex: 0, StoryStepIndex: 0 });
        new BoardPlayer(game, sm_candleRow).Continue();
        yield return new($"CompleteBoard {sm_candleRow}", () => Game!.Processor!.CurrentStep is not null && State.IsStoryComplete(Session.Loader));

        // Commands for the campaign, from the hub.
        yield return new("Home", () => GameManager.Instance.CurrentGamePhase is HomePhase);
        yield return new($"ResetBoard {sm_candleRow}", () => !Session.WasStoryEverCompletedForBoard(sm_candleRow));
        yield return new("ResetBoard", () => Session.GetBoardState(Session.CurrentCampaignBoard) is { StoryStepIndex: 0 });
        yield return new($"CompleteBoard {sm_candleRow}",
            () => Session.CurrentCampaignBoard == TestContent.Id("boards/the-post-road") && TextOf("HomeUI/m_boardName") == "The Post Road");
        yield return new("CompleteCampaignBoard \"Board 3\"", () => Session.CurrentCampaignBoard == TestContent.Id("boards/the-kiln-hills"));
        yield return new("ResetProgressBoards", () => Session.CurrentCampaignBoard == sm_candleRow && !Session.HasCompletedBoard(sm_lowTide));
        yield return new("InvalidateBoard5StoryStep23", () => Session.GetBoardState(sm_clock)!.GetTieredTileHitCount(8) == 1);
        yield return new($"CompleteBoard {sm_candleRow}", () => Session.HasCompletedBoard(sm_candleRow));
        yield return new("CompleteRelicBoard \"Relic Board 2 (Hard)\"",
            () => Session.HasCompletedBoard(TestContent.Id("boards/journeys/the-post-road-normal")));
        yield return new("CompleteAllBoards", Session.IsCampaignComplete);
    }

    private static bool IsLaidOut(int boardTID, int step = 0) =>
        Game is { IsActive: true } game && game.BoardTID == boardTID && game.CurrentBoardInstance.CurrentStoryStepIndex == step;
}
