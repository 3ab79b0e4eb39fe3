namespace MORV.Shared;

// The developer's calls about a board that don't lay it out anew.

/// <summary>Opens a turn in which the token moves so far; backwards if that is negative.</summary>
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

/// <summary>A full stash opens a turn of its own, in which the token stays where it is.</summary>
public sealed class CSRAddStashXPResponseMessage : BoardResponseMessage
{
    public int LastStashSeed { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board) => board.State.ApplyConsoleStashXP(this, board.Session, board.Game);
}

/// <summary>Makes every stash of the board the same.</summary>
public sealed class CSRSetStashSeedRequestMessage : BoardRequestMessage
{
    /// <summary>0: they are random again.</summary>
    public int Seed { get; set; }
}

public sealed class CSRSetStashSeedResponseMessage : BoardResponseMessage
{
    public int LastStashSeed { get; set; }

    /// <summary>What the next stash offers by that seed.</summary>
    public List<SKUAmount>? ForgeSKUs { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board)
    {
        board.State.CSRStashSeed = ((CSRSetStashSeedRequestMessage)board.Request).Seed;
        board.State.m_lastStashSeed = LastStashSeed;
        board.State.SetForgeOutcomes(ForgeSKUs);
    }
}

/// <summary>The next card that is drawn, on whatever board, is this one.</summary>
/// <param name="CardTID">0: chance decides again.</param>
public sealed record CSROverrideDrawnCardRequestMessage(int CardTID);

/// <summary>As if the player had done all that the quest asks for. Collecting it stays with the player.</summary>
public sealed class CSRCompleteStoryQuestRequestMessage : BoardRequestMessage
{
    public int QuestIndex { get; set; }
}

/// <summary>Spoils the turn on the service alone, to see how the game gets over it.</summary>
public sealed class CSRInvalidateTurnRequestMessage : BoardRequestMessage;

/// <summary>What stands on a proxy tile from now on.</summary>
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

/// <summary>Has the merchant whom the turn waits on offer this mercenary.</summary>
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
        board.State.m_currentTurn?.GetState<PlayCardState>()?.SetPreRolledItems(UpdatedItems);
}

/// <summary>Keeps a roll, which a later request can name.</summary>
/// <param name="Faces">One for each die, in order.</param>
public sealed record CSRForceNextDiceRollRequest(string Name, List<int> Faces);
