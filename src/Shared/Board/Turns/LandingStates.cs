namespace MORV.Shared;

/// <summary>The token is home: the refill flies, and what was broken in the stash is mended.</summary>
public sealed class LandOnHomeTileState : TurnState
{
    public override bool IsDisplayOnly => true;

    protected override string DebugData => nameof(LandOnHomeTileState);

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
        game.QueueAction(new SpawnTreasureCardCurrencyTravelsAction());
        if (!game.SaveData.m_sabotagedForgeIndexes.SequenceEqual(game.SaveData.m_prevSabotagedForgeIndexes))
            game.QueueAction(new PresentGreedyGoblinAction());
        game.GameSession.ShowStashXP(game.GameSession.BoardSettings.m_homeTileStashXPAdded);
    }
}

/// <summary>The player may stand fallen heroes up.</summary>
public sealed class ResurrectCombatantState : TurnState
{
    /// <summary>How many; 0 when nobody has fallen.</summary>
    public int m_rezCount;

    public override bool IsDisplayOnly => m_rezCount < 1;

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn) => game.QueueAction(new PresentCombatantResurrectAction());
}

public sealed class ShowCampTileHealthGainState : TurnState
{
    /// <summary>A share of full health: 0.25 is 25%.</summary>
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
        StashMode.Roll, turn.StashRewardRollCount == -1, game.GameSession.BoardSettings.m_waitForTravelEffectsBeforeRollingStash));
}
