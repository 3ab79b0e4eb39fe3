namespace MORV.Client;

internal sealed class InitBoardLayoutOnScreen(InitBoardLayoutAction rule) : OnScreen<InitBoardLayoutAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var info = Rule.InitInfo;
        steps.Do(() => steps.Board.InitLayout(info.StoryStepIndex, info.DeckInitInfo, initTiles: info.FromCombat));
        if (info.FromCombat)
        {
            steps.Do(() => steps.Game.CompleteBoardInit(null, restoreFromPersistence: true, finalizeBoard: true));
        }
        else
        {
            steps.AddStep(new StaggeredInitTilesStep());
            steps.TryInsertBoardIntroSteps(info.StoryStepIndex);
        }

        steps.AddStep(new PanCameraToPlayerStep());
        return !steps.Game.GameSession.IsTowerMode || steps.AddStep(new CheckTowerPartyStep());
    }
}

internal sealed class SwitchBoardStoryStepIndexOnScreen(SwitchBoardStoryStepIndexAction rule)
    : OnScreen<SwitchBoardStoryStepIndexAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.Do(() => steps.Game.Visual?.ApplyStoryStepIndexToStateManager(Rule.StoryStepIndex, isTransition: true));
        steps.AddStep(new WaitStep(steps.Game.GameSession.BoardSettings.LayoutTransitionDuration));
        steps.TryInsertBoardIntroSteps(Rule.StoryStepIndex);
        return steps.AddStep(new SwitchLayoutStep(Rule.StoryStepIndex, Rule.DeckInitInfo));
    }
}

internal sealed class ConcludeBoardQuestOnScreen(ConcludeBoardQuestAction rule) : OnScreen<ConcludeBoardQuestAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var game = steps.Game;
        var quest = Rule.Quest;
        var overrides = game.GameSession.BoardSettings.GetBoardStepOverrides(game.BoardTID, quest.StoryStepIndex);

        // Count the reward at once, before its page opens.
        SKUTravel.StartTravel(AccountingHelpers.COLLECT_GOAL_REWARD, origin: null);
        SKUTravel.StartTravel(AccountingHelpers.BOARD_COLLECT_GOAL_REWARD, origin: null);

        steps.AddStep(new WaitForPlayerPanelStep());
        if (quest is BoardStoryQuestGoalInstance story)
            steps.AddStep(new ConcludeStoryQuestStep(story));
        if (quest is not BoardStoryQuestGoalInstance || overrides?.ShowGoalInfoUIOnEnd != false)
            steps.Await(complete => StoryGoalInfoUI.OpenUI(game, quest, StoryGoalInfoUI.InfoType.Complete, complete));
        return steps.Do(() =>
        {
            PlayerDataManager.Instance.ClearBoardGoalCompleteInfos();
            Rule.OnUIClosed();
        });
    }
}

/// <summary>Asks the service to continue the story, and reports the board's progress to the attribution partner, if there is one.</summary>
public sealed class ConcludeStoryQuestStep(BoardStoryQuestGoalInstance quest) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        if (quest.StoryStepIndex == game.CurrentBoardInstance.Template.StoryStepCount - 1)
            MORVMarketingManager.Instance?.PostEvent($"{MORVMarketingManager.DMHI_BOARD_COMPLETE_PREFIX}{game.BoardTID}");
        Conclude(game, complete);
    }

    private void Conclude(BoardGameInstance game, Action complete) => PlayerDataManager.Instance.ConcludeStoryQuest(quest, () =>
    {
        Report(game.CurrentBoardInstance.Template);
        complete();
    }, new BoardNetworkErrorHandler(game.BoardTID, () => Conclude(game, complete)));

    private void Report(BoardTemplate board)
    {
        var marketing = MORVMarketingManager.Instance;
        var step = quest.StoryStepIndex;
        marketing?.SendBoardCompleteEvent(board, step);
        if (board.AttributionMidpoints.Contains(step))
            marketing?.SendBoardMidpointEvent(board);
        if (board.AttributionEndPoint == step)
            marketing?.SendBoardEndPointEvent(board);
    }
}

internal sealed class CampaignStoryCompleteOnScreen(CampaignStoryCompleteAction rule)
    : OnScreen<CampaignStoryCompleteAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.AddStep(new ShowDialogueStep(steps.Board.Template.StoryCompleteDialogueTID), new ShowBoardCompleteStep());
}

/// <summary>Shows that the board is completed. Game modes have their own endings, and so have the last board of the story and the journeys.</summary>
public sealed class ShowBoardCompleteStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        var settings = MORVUISettings.Instance;
        if (OnScreen.Of<IGameModeOnScreen>(game.GameSession.CurrentGameMode) is { } mode)
            mode.ShowBoardComplete(game, complete);
        else if (game.IsFinalCampaignBoard)
            BoardCompleteUI.OpenUI(settings.CampaignCompleteUITID, game, complete);
        else
            BoardCompleteUI.OpenUI(game.GameSession.BoardSettings.CampaignBoardTIDs.Contains(game.BoardTID)
                ? settings.BoardCompleteUITID : settings.JourneyCompleteUITID, game, complete);
    }
}

internal sealed class ApplyDynamicStatesOnScreen(ApplyDynamicStatesToBoardStateManagerAction rule)
    : OnScreen<ApplyDynamicStatesToBoardStateManagerAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Do(() => steps.Game.Visual?.ApplyDynamicStates(playSounds: true));
}

internal sealed class UpdateTurnStateOnScreen(UpdateTurnStateAction rule) : OnScreen<UpdateTurnStateAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.Do(() => steps.Game.SaveData.UpdateTurnState(steps.Game, TileResolutionStatus.Success));
}

internal sealed class ApplyTileChangesOnScreen(ApplyTileChangesAction rule) : OnScreen<ApplyTileChangesAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new WaitStep(steps.Game.GameSession.BoardSettings.TileChangeDelay));
        return steps.AddStep(new ApplyTileChangesStep(steps.Game, Rule.Changes));
    }
}

/// <summary>Applies changes to the tiles, even if the player leaves the board before, because the service has already made them.</summary>
internal sealed class ApplyTileChangesStep(BoardGameInstance game, TileChangeEventData changes) : BoardStep
{
    private bool m_isDone;

    public override StepState UpdateStep(BoardGameInstance _)
    {
        CleanUpStep();
        return StepState.Complete;
    }

    public override void CleanUpStep()
    {
        if (m_isDone)
            return;
        m_isDone = true;
        changes.Apply(game.CurrentBoardInstance, game.SaveData);
    }
}

internal sealed class PropagateEventToNewTierOnScreen(PropagateEventToNewTierAction rule)
    : OnScreen<PropagateEventToNewTierAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Do(() =>
    {
        if (Rule.Direction == TileLocalDirection.None)
            Rule.Tile.LandOnTile(steps.Game.CreateBoardParticipant(), Rule.Tile.Template.Function);
        else
            Rule.Tile.PassTile(steps.Game.CreateBoardParticipant(), Rule.Direction, Rule.Tile.Template.Function);
    });
}

internal sealed class PanCameraToBountyTileOnScreen(PanCameraToBountyTileAction rule)
    : OnScreen<PanCameraToBountyTileAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var settings = steps.Game.GameSession.BountyBoardSettings;
        steps.AddStep(new PanCameraToTileStep(Rule.TileIndex, settings.BountyPanSmoothTime, settings.BountyPanMaxSpeed));
        steps.AddStep(new WaitStep(settings.BountyFloatTextWaitTime));
        steps.Do(() =>
        {
            var tile = steps.Game.Visual?.Of(steps.Board.FindTileByIndex(Rule.TileIndex));
            tile?.SetHighlighted(true, finalStep: true);
            FloatTextUI.OpenUI(settings.FloatTextTID, tile?.Owner, MadlibBlock.With("TEXT", settings.BountyLocatedText));
        });
        steps.AddStep(new WaitStep(settings.BountyPauseTime));
        steps.Do(() => steps.Game.Visual?.ClearTileHighlights());
        return steps.AddStep(new PanCameraToPlayerStep());
    }
}

internal static class BoardIntroSteps
{
    /// <summary>Introduces the quest of a story step, unless the player has accepted it before.</summary>
    public static void TryInsertBoardIntroSteps(this BoardStepAccumulator steps, int storyStepIndex)
    {
        var game = steps.Game;
        var board = steps.Board;
        if (board.LastAcceptedStoryGoalIndex == storyStepIndex || board.Template.GetStoryStep(storyStepIndex) is not { } step)
            return;

        steps.AddStep(new ShowDialogueStep(step.IntroDialogueTID));
        if (board.Template.GetStoryQuest(storyStepIndex, 0) is { } quest)
            steps.IntroduceQuest(quest, storyStepIndex);

        var settings = game.GameSession.GameSettings;
        if (game.BoardTID == settings.RateToGameBoardToShowTID && storyStepIndex == settings.RateTheGameStoryStepIndex)
            steps.AddStep(new ShowRateTheGameUIStep());
    }

    private static void IntroduceQuest(this BoardStepAccumulator steps, BoardStoryQuest quest, int storyStepIndex)
    {
        var game = steps.Game;
        var board = steps.Board;
        if (game.GameSession.BoardSettings.GetBoardStepOverrides(game.BoardTID, storyStepIndex)?.ShowGoalInfoUIOnStart != false)
        {
            if (HoldUpGoalAcceptStep.HoldUp)
                steps.AddStep(new HoldUpGoalAcceptStep());
            steps.Await(complete =>
            {
                // Between two story steps the new one isn't created yet, so its quest isn't registered.
                var goal = board.CurrentGoalInstance is { } registered && registered.StoryStepIndex == storyStepIndex
                    ? registered
                    : new BoardStoryQuestGoalInstance(quest, game.BoardTID, storyStepIndex, 0);
                StoryGoalInfoUI.OpenUI(game, goal, StoryGoalInfoUI.InfoType.Accept, complete);
            });
        }

        steps.Do(() => PlayerDataManager.Instance.SetLastAcceptedStoryGoalIndex(
            game.BoardTID, storyStepIndex, new SilentNetworkErrorHandler()));
    }
}

/// <summary>Delays the next quest until the current tutorial is over.</summary>
public sealed class HoldUpGoalAcceptStep : BoardStep
{
    static HoldUpGoalAcceptStep() => AppStatics.OnReset(() => HoldUp = false);

    public static bool HoldUp { get; set; }

    public override StepState UpdateStep(BoardGameInstance game) => HoldUp ? StepState.Processing : StepState.Complete;
}
