namespace MORV.Shared;

/// <summary>What made the token move.</summary>
public enum RollType { None = -1, DieRoll, InventoryCard, CSR }

/// <summary>Defines how the token moves in a turn.</summary>
[Tagged]
public abstract class MoveRequest
{
    public abstract RollType RollType { get; }

    public virtual int InventoryCardTID => 0;

    /// <returns>Null if the token can't move.</returns>
    public abstract BoardAction? CreateBoardAction(BoardGameInstance game);

    public virtual void QueuePremovementEffects(BoardGameInstance game)
    {
    }
}

public sealed class DieRollMoveRequest : MoveRequest
{
    /// <summary>The index of the face that each die shows.</summary>
    public List<int> DieRolls { get; init; } = [];

    public int DieRollTotal { get; init; }

    public override RollType RollType => RollType.DieRoll;

    public override BoardAction CreateBoardAction(BoardGameInstance game) => new BoardMoveAction(DieRollTotal, RollType);

    public override void QueuePremovementEffects(BoardGameInstance game) =>
        game.Stage?.QueueAction(new PlayMovementDiceAction(game.BoardMovementDieCollection.MakeOutcomeSetFromRolls(DieRolls), DieRollTotal));
}

public sealed class InventoryCardMoveRequest(int inventoryCardTID) : MoveRequest
{
    private readonly int m_inventoryCardTID = inventoryCardTID;

    public override RollType RollType => RollType.InventoryCard;

    public override int InventoryCardTID => m_inventoryCardTID;

    public override BoardAction? CreateBoardAction(BoardGameInstance game) =>
        game.GameSession.Loader.LoadAsset<InventoryCardTemplate>(m_inventoryCardTID)?.CreateBoardAction(game);
}

/// <summary>A move ordered from the developer console.</summary>
public sealed class CSRMoveRequest : MoveRequest
{
    public int TileCount { get; init; }

    public override RollType RollType => RollType.CSR;

    public static TurnRecord CreateTurnRecord(int tileCount) => new("CSR", new CSRMoveRequest { TileCount = tileCount });

    public override BoardAction CreateBoardAction(BoardGameInstance game) => new BoardMoveAction(TileCount, RollType);
}
