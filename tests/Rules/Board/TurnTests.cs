namespace MORV.Tests;

public sealed class TurnTests
{
    private readonly RecordingStage m_stage = new();

    [Theory]
    [InlineData(true, false, typeof(EncounterVictoryState))]
    [InlineData(false, true, typeof(EncounterBlockadeState))]
    [InlineData(false, false, null)]
    public void A_gate_opens_only_after_a_victory_and_can_otherwise_be_offered_again(bool won, bool repeats, Type? next)
    {
        var sketch = new TestBoard().Row("candle-row/door-keepers path");
        sketch.Template.With("m_blockadeRepeatsOnDefeat", repeats);
        var game = sketch.Play();
        var turn = game.SaveData.m_currentTurn = CSRMoveRequest.CreateTurnRecord(0);

        game.SaveData.ApplyEncounterResult(null, won, 5, game.GameSession, game);

        Assert.Equal(next, turn.State?.GetType());
        Assert.Equal(next is not null, game.IsTurnActive);
        Assert.Equal(!won, game.PlayerStandingOnActiveBlockadeTile);
    }

    [Fact]
    public void A_die_chosen_between_two_rolls_is_used_for_the_next_one()
    {
        var game = TestBoard.Real("candle-row");
        var user = game.GameSession.UserSaveData;
        Assert.Equal(TestContent.Id("dice/board"), Thrown(game.BoardMovementDieCollection));

        user.AcquireCustomizationOption(TestContent.Id("looks/dice/glass"));
        user.SetCustomizationOption(TestContent.Id("looks/slots/die"), TestContent.Id("looks/dice/glass"));

        var glass = game.GameSession.SelectedBoardDieInventoryItemTID;
        Assert.Equal((glass, glass), (Thrown(game.BoardMovementDieCollection), Thrown(game.CurrentBoardInstance.StashRewardDieCollection)));

        static int Thrown(DieCollection dice) => dice.Dice[0].Template.TID;
    }

    [Fact]
    public void A_full_stash_is_opened_before_the_turn_ends()
    {
        var game = Show(new TestBoard().Row("path").Play());
        var turn = game.SaveData.m_currentTurn = CSRMoveRequest.CreateTurnRecord(0);
        var ended = 0;
        game.OnEndTurn += _ => ended++;

        game.SaveData.ApplyCardResult(new() { StashRewardOutcomes = [new("gold", 1)] }, game.GameSession, game);
        Assert.IsType<RollStashRewardsState>(turn.State);
        Assert.Equal(0, ended);

        game.SaveData.ApplyStashRollsComplete(null, game);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void A_card_changes_its_tile_even_when_the_turn_ends_with_the_card()
    {
        var game = Show(new TestBoard().Row("kiln").Play());
        game.SaveData.m_currentTurn = CSRMoveRequest.CreateTurnRecord(0);

        game.SaveData.ApplyCardResult(new() { TileChangeData = new() }, game.GameSession, game);

        Assert.IsType<ApplyTileChangesAction>(Assert.Single(m_stage.Actions));
    }

    [Fact]
    public void Completed_quests_wait_for_the_end_of_the_turn_and_a_side_quest_is_shown_only_once()
    {
        var game = Show(TestBoard.Real("candle-row", step: 3));
        var session = game.GameSession;
        foreach (var goal in game.CurrentBoardInstance.Quests)
        {
            session.GoalSystem.UpdateGoalProgress(goal, goal.Target);
            session.GoalSystem.UpdateGoalProgress(goal, 1);
        }

        session.GoalSystem.MarkGoalCollected(game.CompletedSideGoals.Single());
        Assert.Empty(m_stage.Actions);

        // As after a battle, the board is created again before anything has been shown.
        game = Show(game);
        Assert.Equal([typeof(BoardSideQuestGoalInstance), typeof(BoardStoryQuestGoalInstance)], EndTurn(game));

        Assert.Equal([typeof(BoardStoryQuestGoalInstance)], EndTurn(Show(game)));
    }

    [Theory]
    [InlineData(true, typeof(CampaignStoryCompleteAction))]
    [InlineData(false, typeof(BoardMoveAction))]
    public void Entering_the_completed_board_of_the_campaign_shows_its_end_instead_of_an_open_turn(bool isCurrent, Type shown)
    {
        var game = Show(new TestBoard().Row("path path").Play());
        game.GameSession.UpdateCurrentCampaignBoard(isCurrent ? game.BoardTID : 0);
        game.SaveData.StoryStepIndex = 1;
        game.SaveData.m_currentTurn = CSRMoveRequest.CreateTurnRecord(1);

        game.CompleteBoardInit(null, restoreFromPersistence: true, finalizeBoard: true);

        Assert.IsType(shown, Assert.Single(m_stage.Actions));
    }

    private List<Type> EndTurn(BoardGameInstance game)
    {
        game.NotifyEndTurn();
        var shown = m_stage.Actions.OfType<ConcludeBoardQuestAction>().ToList();
        shown.ForEach(conclusion => conclusion.OnUIClosed());
        return shown.ConvertAll(conclusion => conclusion.Quest.GetType());
    }

    /// <summary>Returns the same board on a stage, with save data for its quests.</summary>
    private BoardGameInstance Show(BoardGameInstance before)
    {
        var session = before.GameSession;
        foreach (var goal in before.CurrentBoardInstance.Quests.Where(goal => goal.SaveData is null))
            session.GoalSystem.SaveNewGoalData(new GoalSaveDataV2(goal.ID, goal.Type));
        before.ResetGameBoard();

        var game = BoardGameInstance.Create(before.SaveData.CreateBoardGameInitInfo(fromCombat: true), session, _ => m_stage)!;
        game.CurrentBoardInstance.InitLayout(game.SaveData.StoryStepIndex, null, initTiles: true);
        game.CompleteBoardInit(null, restoreFromPersistence: false, finalizeBoard: true);
        m_stage.Actions.Clear();
        return game;
    }

    private sealed class RecordingStage : IBoardStage
    {
        public List<BoardAction> Actions { get; } = [];
        public bool HasMovementSteps() => false;

        public void QueueAction(BoardAction action) => Actions.Add(action);

        public int DropMoves() => 0;
    }
}
