namespace MORV.Client;

internal sealed class PresentStashOnScreen(PresentStashAction it) : OnScreen<PresentStashAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new CurrencyTravelStep(null, It.WaitForTravelEffects));
        if (It.Mode == StashMode.None)
            return true;
        if (It.Mode != StashMode.Roll)
            return steps.Await(complete => StashUI.OpenToLook(steps.Game, "TABLE_STASH_INFO", complete));

        if (!It.SkipUI)
            steps.Await(complete => StashUI.OpenToRoll(steps.Game, complete));
        return steps.Await(complete => Shut(steps.Board, complete));
    }

    /// <summary>The service won't shut the drawer while a free throw is left, so that is made first, unseen.</summary>
    private static void Shut(BoardInstance board, Action complete)
    {
        if (board.CurrentTurn is { StashRewardTableValid: true } turn
            && turn.StashRewardRollCount < board.GameSession.BoardSettings.m_freeStashRollCount)
            PlayerDataManager.Instance.QueueStashRewardRollOutcome(
                board, purchase: false, (_, _) => Again(), Handler());
        else
            PlayerDataManager.Instance.StashRewardRollsComplete(board, complete, Handler());

        void Again() => Shut(board, complete);

        BoardNetworkErrorHandler Handler() => new(board.BoardTemplateTID, Again);
    }
}

/// <summary>A thief has broken something in the drawer; or the token is home, where that is mended.</summary>
internal sealed class PresentGreedyGoblinOnScreen(PresentGreedyGoblinAction it) : OnScreen<PresentGreedyGoblinAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new ShowDialogueStep(It.DialogueTID));
        var isHome = steps.Board.GetCurrentTurnState<LandOnHomeTileState>() is not null;
        if (steps.Game.SaveData.m_sabotagedForgeIndexes.Count > 0)
            steps.Await(complete => StashUI.OpenToLook(steps.Game, isHome ? "TABLE_STASH_MENDED" : "TABLE_STASH_BROKEN", complete));
        return !isHome || steps.Do(() =>
            PlayerDataManager.Instance.CollectStash(steps.Game.BoardTID, null, new SilentNetworkErrorHandler()));
    }
}
