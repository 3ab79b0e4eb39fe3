namespace MORV.Client;

internal sealed class PresentStashOnScreen(PresentStashAction rule) : OnScreen<PresentStashAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        // The last stash XP must not arrive after the stash was emptied.
        if (Rule.Mode == StashMode.Roll)
            steps.AddStep(new CurrencyTravelStep(AccountingHelpers.SHOW_STASH_XP, waitForTravelEffects: false));
        if (Rule.WaitForTravelEffects)
            steps.AddStep(new WaitForBoardTravelsStep());
        if (!Rule.SkipUI || Rule.Mode == StashMode.None)
            steps.AddStep(new PresentStashStep(Rule.Mode, Rule.SkipUI));
        return Rule.Mode != StashMode.Roll || steps.AddStep(new StashRewardRollsCompleteStep());
    }
}

/// <summary>Opens the stash, and waits until it's closed. If only the board's meter has to be filled, no screen opens.</summary>
public sealed class PresentStashStep(StashMode mode, bool skipUI) : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        if (mode != StashMode.None || !skipUI && SKUTravel.GetTotalAmountByReason(AccountingHelpers.SHOW_STASH_XP) != 0)
        {
            StashUI.OpenUI(mode, game, complete);
            return;
        }

        SKUTravel.StartTravel(AccountingHelpers.SHOW_STASH_XP, game.Visual?.Token?.Top);
        complete();
    }
}

/// <summary>Ends the rolls for the stash. The service refuses this while a free roll is left, so that is made first, without showing it.</summary>
public sealed class StashRewardRollsCompleteStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete) => EndRolls(game.CurrentBoardInstance, complete);

    private static void EndRolls(BoardInstance board, Action complete)
    {
        if (board.CurrentTurn is { StashRewardTableValid: true } turn
            && turn.StashRewardRollCount < board.GameSession.BoardSettings.FreeStashRollCount)
            PlayerDataManager.Instance.QueueStashRewardRollOutcome(
                board, purchase: false, _ => Again(), Handler());
        else
            PlayerDataManager.Instance.StashRewardRollsComplete(board, complete, Handler());

        void Again() => EndRolls(board, complete);

        BoardNetworkErrorHandler Handler() => new(board.BoardTemplateTID, Again);
    }
}

internal sealed class PresentGreedyGoblinOnScreen(PresentGreedyGoblinAction rule) : OnScreen<PresentGreedyGoblinAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new ShowDialogueStep(Rule.DialogueTID));
        var isHome = steps.Board.GetCurrentTurnState<LandOnHomeTileState>() is not null;
        return steps.Await(complete =>
        {
            if (steps.Game.SaveData.SabotagedForgeIndices.Count > 0)
                ForgeSabotagedUI.OpenUI(steps.Game, isHome, complete);
            else
                complete();

            // Collect right away: if the player quits on that screen, it has already told them that everything is repaired.
            if (isHome)
                PlayerDataManager.Instance.CollectStash(steps.Game.BoardTID, null, new AlwaysReloadNetworkErrorHandler(null));
        });
    }
}
