namespace MORV.Shared;

// The developer console's calls that change a board without resetting it.

/// <summary>Starts a turn in which the token moves this many tiles, or backwards if the number is negative.</summary>
public sealed class CSRMovePlayerTokenRequestMessage : BoardRequestMessage
{
    public int TileCount { get; set; }
}

public sealed class CSRMovePlayerTokenResponseMessage : BoardResponseMessage
{
    protected override void ApplyToBoard(AnsweredBoard board) =>
        board.State.m_currentTurn = CSRMoveRequest.CreateTurnRecord(((CSRMovePlayerTokenRequestMessage)board.Request).TileCount);
}

public sealed class CSRAddStashXPRequestMessage : BoardRequestMessage
{
    public int Amount { get; set; }
}

/// <summary>If this fills the stash, a turn starts in which the token doesn't move.</summary>
public sealed class CSRAddStashXPResponseMessage : BoardResponseMessage
{
    public int LastStashSeed { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board) => board.State.ApplyConsoleStashXP(this, board.Session, board.Game);
}

/// <summary>Gives every stash of the board the same content.</summary>
public sealed class CSRSetStashSeedRequestMessage : BoardRequestMessage
{
    /// <summary>0 makes them random again.</summary>
    public int Seed { get; set; }
}

public sealed class CSRSetStashSeedResponseMessage : BoardResponseMessage
{
    public int LastStashSeed { get; set; }

    /// <summary>What the next stash offers with that seed.</summary>
    public List<SKUAmount>? ForgeSKUs { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board)
    {
        board.State.CSRStashSeed = ((CSRSetStashSeedRequestMessage)board.Request).Seed;
        board.State.m_lastStashSeed = LastStashSeed;
        board.State.SetForgeOutcomes(ForgeSKUs);
    }
}

/// <summary>Forces the next card that is drawn, on any board.</summary>
/// <param name="CardTID">0 to draw at random again.</param>
public sealed record CSROverrideDrawnCardRequestMessage(int CardTID);

/// <summary>Fulfils a quest as if the player had done it. The player still has to collect the reward.</summary>
public sealed class CSRCompleteStoryQuestRequestMessage : BoardRequestMessage
{
    public int QuestIndex { get; set; }
}

/// <summary>Invalidates the turn only on the service, to test how the game recovers.</summary>
public sealed class CSRInvalidateTurnRequestMessage : BoardRequestMessage;

/// <summary>Sets the tile that replaces a proxy tile from now on.</summary>
public sealed class CSRSetProxyTileDataRequestMessage : BoardRequestMessage
{
    public int TileIndex { get; set; }
    public int TileTID { get; set; }
}

public sealed class CSRSetProxyTileDataResponseMessage : BoardResponseMessage
{
    protected override void ApplyToBoard(AnsweredBoard board)
    {
        var asked = (CSRSetProxyTileDataRequestMessage)board.Request;
        board.State.SetProxyTile(asked.TileIndex, asked.TileTID);
    }
}

/// <summary>Makes the current merchant offer a certain mercenary.</summary>
public sealed class CSRReplaceMercenaryInMerchantSlotRequestMessage : BoardRequestMessage
{
    public string? TurnID { get; set; }

    /// <summary>The mercenary's SKU.</summary>
    public string? NewMercenaryID { get; set; }

    public int SlotIndex { get; set; }
}

public sealed class CSRReplaceMercenaryInMerchantSlotResponseMessage : BoardResponseMessage
{
    public List<RolledSKUSaveData?>? UpdatedItems { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board) =>
        board.State.CurrentTurn?.GetState<PlayCardState>()?.SetPreRolledItems(UpdatedItems);
}

/// <summary>Saves a dice result under a name, which a later request can use.</summary>
/// <param name="Faces">One face per die, in their order.</param>
public sealed record CSRForceNextDiceRollRequest(string Name, List<int> Faces);
