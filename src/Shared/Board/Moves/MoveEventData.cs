namespace MORV.Shared;

/// <summary>The number of tiles that the current move was supposed to have.</summary>
public sealed class OrignalMoveAmountData(int amount) : EventData
{
    public int Amount => amount;
}

/// <summary>Whether the player has declined a teleport during the current move.</summary>
public sealed class DenyTeleportEventData(bool denyTeleport) : EventData
{
    public bool DenyTeleport => denyTeleport;
}

/// <summary>The current move, as data for rules. Clones share the same record. Nothing creates it.</summary>
public sealed class MoveInfoEventData(MoveInfo moveInfo) : EventData
{
    public MoveInfo MoveInfo => moveInfo;

    public override EventData Clone() => new MoveInfoEventData(moveInfo);
}

/// <summary>The tile that the token has entered, and the link through which it came. Nothing raises this event.</summary>
public sealed class MoveToTileEventData(TileLocalDirection direction, int tileIndex) : EventData
{
    public MoveToTileEventData(TileLocalDirection direction, TileInstance tile) : this(direction, tile.TileIndex) { }

    public TileLocalDirection Direction => direction;
    public int TileIndex => tileIndex;

    public override EventData Clone() => new MoveToTileEventData(direction, tileIndex);
}

/// <summary>The tile on which the token has come to rest. Nothing raises this event.</summary>
public sealed class MoveFinalizedEventData(TileInstance finalTile) : EventData
{
    public TileInstance FinalTile => finalTile;
}

/// <summary>The total of all dice of a roll.</summary>
public sealed class DieRollTotalEventData(int rollTotal) : EventData
{
    public int RollTotal => rollTotal;
}
