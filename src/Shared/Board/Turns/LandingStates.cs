namespace MORV.Shared;

/// <summary>The token has landed on the home tile: shows the reward flying to its counter, and repairs the stash.</summary>
public sealed class LandOnHomeTileState : TurnState
{
    public override bool IsDisplayOnly => true;

    protected override string DebugData => nameof(LandOnHomeTileState);

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
        game.QueueAction(new SpawnTreasureCardCurrencyTravelsAction());
        if (!game.SaveData.SabotagedForgeIndices.SequenceEqual(game.SaveData.PrevSabotagedForgeIndices))
            game.QueueAction(new PresentGreedyGoblinAction());
        game.GameSession.ShowStashXP(game.GameSession.BoardSettings.HomeTileStashXPAdded);
    }
}

/// <summary>Lets the player revive dead heroes.</summary>
public sealed class ResurrectCombatantState : TurnState
{
    /// <summary>How many heroes can be revived; 0 if none are dead.</summary>
    public int m_rezCount;

    public override bool IsDisplayOnly => m_rezCount < 1;

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn) => game.QueueAction(new PresentCombatantResurrectAction());
}

public sealed class ShowCampTileHealthGainState : TurnState
{
    /// <summary>The share of full health that was restored: 0.25 means 25%.</summary>
    public float HealthPercentGain { get; init; }

    public override bool IsDisplayOnly => true;

    protected override string DebugData => $"HealthPercentGain={HealthPercentGain}";

    public override void OnFinalizeMovement(BoardGameInstance game, FinalizePlayerMovementResponseMessage response) =>
        game.QueueAction(new ShowCampTileHealthGainAction((int)Math.Round(HealthPercentGain * 100)));
}

/// <summary>The stash is full, and is opened before the turn ends.</summary>
public sealed class RollStashRewardsState : TurnState
{
    public override bool IsDisplayOnly => false;

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn) => game.QueueAction(new PresentStashAction(
        StashMode.Roll, turn.StashRewardRollCount == -1, game.GameSession.BoardSettings.WaitForTravelEffectsBeforeRollingStash));
}
