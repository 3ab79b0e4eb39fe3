namespace MORV.Client;

internal sealed class PresentStashOnScreen(PresentStashAction it) : OnScreen<PresentStashAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        if (It.WaitForTravelEffects)
            steps.AddStep(new WaitForBoardTravelsStep());

        // The last rattle has to arrive before the drawer opens.
        if (It.Mode == StashMode.Roll)
            steps.AddStep(new CurrencyTravelStep(AccountingHelpers.SHOW_STASH_XP, It.WaitForTravelEffects));
        if (!It.SkipUI || It.Mode == StashMode.None)
            steps.AddStep(new PresentStashStep(It.Mode, It.SkipUI));
        return It.Mode != StashMode.Roll || steps.AddStep(new StashRewardRollsCompleteStep());
    }
}

/// <summary>Opens the drawer, until it is shut again. What only fills the meter of the board needs no screen.</summary>
public sealed class PresentStashStep(StashMode mode, bool skipUI) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        // The turn may end with a full drawer: another one before it, almost empty, would only puzzle.
        var opensLater = game.CurrentBoardInstance.CurrentTurn is { StashRewardTableValid: true };
        var hasRattled = SKUTravel.GetTotalAmountByReason(AccountingHelpers.SHOW_STASH_XP) != 0;
        if (mode != StashMode.None || !skipUI && hasRattled && !opensLater)
        {
            StashUI.OpenUI(mode, game, complete);
            return;
        }

        SKUTravel.StartTravel(AccountingHelpers.SHOW_STASH_XP, game.Visual?.Token?.Top);
        complete();
    }
}

/// <summary>The service won't shut the drawer while a free throw is left, so that is made first, unseen.</summary>
public sealed class StashRewardRollsCompleteStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete) => Shut(game.CurrentBoardInstance, complete);

    private static void Shut(BoardInstance board, Action complete)
    {
        if (board.CurrentTurn is { StashRewardTableValid: true } turn
            && turn.StashRewardRollCount < board.GameSession.BoardSettings.m_freeStashRollCount)
            PlayerDataManager.Instance.QueueStashRewardRollOutcome(
                board, purchase: false, _ => Again(), Handler());
        else
            PlayerDataManager.Instance.StashRewardRollsComplete(board, complete, Handler());

        void Again() => Shut(board, complete);

        BoardNetworkErrorHandler Handler() => new(board.BoardTemplateTID, Again);
    }
}

internal sealed class PresentGreedyGoblinOnScreen(PresentGreedyGoblinAction it) : OnScreen<PresentGreedyGoblinAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new ShowDialogueStep(It.DialogueTID));
        var isHome = steps.Board.GetCurrentTurnState<LandOnHomeTileState>() is not null;
        return steps.Await(complete =>
        {
            if (steps.Game.SaveData.m_sabotagedForgeIndexes.Count > 0)
                ForgeSabotagedUI.OpenUI(steps.Game, isHome, complete);
            else
                complete();

            // Whoever quits on that page has been told already that all is mended.
            if (isHome)
                PlayerDataManager.Instance.CollectStash(steps.Game.BoardTID, null, new AlwaysReloadNetworkErrorHandler(null));
        });
    }
}
