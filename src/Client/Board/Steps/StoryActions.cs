namespace MORV.Client;

internal sealed class InitBoardLayoutOnScreen(InitBoardLayoutAction it) : OnScreen<InitBoardLayoutAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        // Only a road that is new to the player is laid before its eyes.
        var info = It.InitInfo;
        var isKnown = info.StartingTileIndex > 0 || steps.Board.LastAcceptedStoryGoalIndex >= 0;
        steps.Do(() => steps.Board.InitLayout(info.StoryStepIndex, info.DeckInitInfo, initTiles: info.FromCombat || isKnown));
        if (info.FromCombat)
        {
            steps.Do(() => steps.Game.CompleteBoardInit(null, restoreFromPersistence: true, finalizeBoard: true));
            steps.AddStep(new PanCameraToPlayerStep());
        }
        else
        {
            if (isKnown)
                AddInstantLayoutStep(steps);
            else
                steps.AddStep(new StaggeredInitTilesStep());
            steps.TryInsertBoardIntroSteps(info.StoryStepIndex);
            steps.AddStep(new PanCameraToPlayerStep());
        }

        return !steps.Game.GameSession.IsTowerMode || steps.AddStep(new CheckTowerPartyStep());
    }

    /// <summary>All is in its place before the loading screen has gone.</summary>
    private static void AddInstantLayoutStep(BoardStepAccumulator steps)
    {
        steps.Do(() =>
        {
            steps.Game.Visual?.InitCameraPosition();
            steps.Game.CompleteBoardInit(null, restoreFromPersistence: true, finalizeBoard: true);
        });
        steps.Await(complete =>
        {
            // If only the camera's way to the token follows, the player is about to throw: the button lights up at once.
            if (steps.Game.Processor?.GetStepCount() > 2)
                LoadingScreen.DelayWhileLoading(complete);
            else
                complete();
        });
    }
}

internal sealed class SwitchBoardStoryStepIndexOnScreen(SwitchBoardStoryStepIndexAction it)
    : OnScreen<SwitchBoardStoryStepIndexAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.Do(() => steps.Game.Visual?.ApplyStoryStepIndexToStateManager(It.StoryStepIndex, isTransition: true));
        steps.AddStep(new WaitStep(steps.Game.GameSession.BoardSettings.m_layoutTransitionDuration));
        steps.TryInsertBoardIntroSteps(It.StoryStepIndex);
        return steps.AddStep(new SwitchLayoutStep(It.StoryStepIndex, It.DeckInitInfo));
    }
}

internal sealed class ConcludeBoardQuestOnScreen(ConcludeBoardQuestAction it) : OnScreen<ConcludeBoardQuestAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var (game, quest) = (steps.Game, It.Quest);
        var overrides = game.GameSession.BoardSettings.GetBoardStepOverrides(game.BoardTID, quest.StoryStepIndex);
        steps.AddStep(new WaitForPlayerPanelStep());
        if (quest is BoardStoryQuestGoalInstance story)
            steps.AddStep(new ConcludeStoryQuestStep(story));
        if (quest is not BoardStoryQuestGoalInstance || overrides?.m_showGoalInfoUIOnEnd != false)
            steps.Await(complete => StoryGoalInfoUI.OpenUI(game, quest, StoryGoalInfoUI.InfoType.Complete, complete));
        steps.Await(complete => SummoningRevealUI.ShowNewHeroes(PlayerDataManager.Instance.BoardGoalCompleteInfos, complete));
        steps.Do(() =>
        {
            PlayerDataManager.Instance.ClearBoardGoalCompleteInfos();
            It.OnUIClosed();
        });

        // With the rest of the reward: the next quest is introduced before the board comes to rest.
        return steps.AddStep(new PendingXPStep());
    }
}

/// <summary>The service moves the story on; how far the board has come is told to the attribution partner, if there is one.</summary>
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
        var (marketing, step) = (MORVMarketingManager.Instance, quest.StoryStepIndex);
        marketing?.SendBoardCompleteEvent(board, step);
        if (board.m_attributionMidpoints.Contains(step))
            marketing?.SendBoardMidpointEvent(board);
        if (board.m_attributionEndPoint == step)
            marketing?.SendBoardEndPointEvent(board);
    }
}

internal sealed class CampaignStoryCompleteOnScreen(CampaignStoryCompleteAction it) : OnScreen<CampaignStoryCompleteAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new ShowDialogueStep(steps.Board.Template.m_storyCompleteDialogueTID));

        // From here the player goes elsewhere, and the bar would catch up only on the next board.
        return steps.AddStep(new PendingXPStep(), new WaitForPlayerPanelStep(), new ShowBoardCompleteStep());
    }
}

/// <summary>A game mode ends its boards as it likes. Apart from those, the last board of the story and the journeys end otherwise.</summary>
public sealed class ShowBoardCompleteStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        var settings = MORVUISettings.Instance;
        if (OnScreen.Of<IGameModeOnScreen>(game.GameSession.CurrentGameMode) is { } mode)
            mode.ShowBoardComplete(game, complete);
        else if (game.IsFinalCampaignBoard)
            BoardCompleteUI.OpenUI(settings.m_campaignCompleteUITID, game, complete);
        else
            BoardCompleteUI.OpenUI(game.GameSession.BoardSettings.m_campaignBoardTIDs.Contains(game.BoardTID)
                ? settings.m_boardCompleteUITID : settings.m_journeyCompleteUITID, game, complete);
    }
}

internal sealed class ApplyDynamicStatesOnScreen(ApplyDynamicStatesToBoardStateManagerAction it)
    : OnScreen<ApplyDynamicStatesToBoardStateManagerAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Do(() => steps.Game.Visual?.ApplyDynamicStates(playSounds: true));
}

internal sealed class UpdateTurnStateOnScreen(UpdateTurnStateAction it) : OnScreen<UpdateTurnStateAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) =>
        steps.Do(() => steps.Game.SaveData.UpdateTurnState(steps.Game, TileResolutionStatus.Success));
}

internal sealed class ApplyTileChangesOnScreen(ApplyTileChangesAction it) : OnScreen<ApplyTileChangesAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new WaitStep(steps.Game.GameSession.BoardSettings.m_tileChangeDelay));
        return steps.AddStep(new ApplyTileChangesStep(steps.Game, It.Changes));
    }
}

/// <summary>Also done when the player leaves the board first: for the service the tiles have changed already.</summary>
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

internal sealed class PropagateEventToNewTierOnScreen(PropagateEventToNewTierAction it)
    : OnScreen<PropagateEventToNewTierAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Do(() =>
    {
        if (It.Direction == TileLocalDirection.None)
            It.Tile.LandOnTile(steps.Game.CreateBoardParticipant(), It.Tile.Template.m_function);
        else
            It.Tile.PassTile(steps.Game.CreateBoardParticipant(), It.Direction, It.Tile.Template.m_function);
    });
}

internal sealed class PanCameraToBountyTileOnScreen(PanCameraToBountyTileAction it) : OnScreen<PanCameraToBountyTileAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var settings = steps.Game.GameSession.BountyBoardSettings;
        steps.AddStep(new PanCameraToTileStep(It.TileIndex, settings.BountyPanSmoothTime, settings.BountyPanMaxSpeed));
        steps.AddStep(new WaitStep(settings.BountyFloatTextWaitTime));
        steps.Do(() =>
        {
            var tile = steps.Game.Visual?.Of(steps.Board.FindTileByIndex(It.TileIndex));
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
        var (game, board) = (steps.Game, steps.Board);
        if (board.LastAcceptedStoryGoalIndex == storyStepIndex || board.Template.GetStoryStep(storyStepIndex) is not { } step)
            return;

        steps.AddStep(new ShowDialogueStep(step.m_introDialogueTID));
        if (board.Template.GetStoryQuest(storyStepIndex, 0) is { } quest)
            steps.IntroduceQuest(quest, storyStepIndex);

        var settings = game.GameSession.GameSettings;
        if (game.BoardTID == settings.m_rateToGameBoardToShowTID && storyStepIndex == settings.m_rateTheGameStoryStepIndex)
            steps.AddStep(new ShowRateTheGameUIStep());
    }

    private static void IntroduceQuest(this BoardStepAccumulator steps, BoardStoryQuest quest, int storyStepIndex)
    {
        var (game, board) = (steps.Game, steps.Board);
        if (game.GameSession.BoardSettings.GetBoardStepOverrides(game.BoardTID, storyStepIndex)?.m_showGoalInfoUIOnStart != false)
        {
            if (HoldUpGoalAcceptStep.HoldUp)
                steps.AddStep(new HoldUpGoalAcceptStep());
            steps.Await(complete =>
            {
                // Between two story steps the new one isn't laid out yet, so its quest isn't registered.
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

/// <summary>A lesson that isn't over yet keeps the next quest waiting.</summary>
public sealed class HoldUpGoalAcceptStep : BoardStep
{
    static HoldUpGoalAcceptStep() => AppStatics.OnReset(() => HoldUp = false);

    public static bool HoldUp { get; set; }

    public override StepState UpdateStep(BoardGameInstance game) => HoldUp ? StepState.Processing : StepState.Complete;
}
