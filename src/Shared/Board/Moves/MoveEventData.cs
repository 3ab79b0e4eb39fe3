namespace MORV.Shared;

/// <summary>How many tiles the move that is landing was meant to go.</summary>
public sealed class OrignalMoveAmountData(int amount) : EventData
{
    public int Amount => amount;
}

/// <summary>The player declined a teleport during the move that is landing.</summary>
public sealed class DenyTeleportEventData(bool denyTeleport) : EventData
{
    public bool DenyTeleport => denyTeleport;
}

/// <summary>Tells rules of the move that is under way. A copy shares its record.</summary>
public sealed class MoveInfoEventData(MoveInfo moveInfo) : EventData
{
    public MoveInfo MoveInfo => moveInfo;

    public override EventData Clone() => new MoveInfoEventData(moveInfo);
}

/// <summary>The token steps onto a tile, by this link.</summary>
public sealed class MoveToTileEventData(TileLocalDirection direction, int tileIndex) : EventData
{
    public MoveToTileEventData(TileLocalDirection direction, TileInstance tile) : this(direction, tile.TileIndex) { }

    public TileLocalDirection Direction => direction;
    public int TileIndex => tileIndex;

    public override EventData Clone() => new MoveToTileEventData(direction, tileIndex);
}

/// <summary>The token has come to rest.</summary>
public sealed class MoveFinalizedEventData(TileInstance finalTile) : EventData
{
    public TileInstance FinalTile => finalTile;
}

/// <summary>What all dice of a throw show together.</summary>
public sealed class DieRollTotalEventData(int rollTotal) : EventData
{
    public int RollTotal => rollTotal;
}
