namespace MORV.Shared;

/// <summary>A direction on the board's grid.</summary>
public enum TileCardinalDirection { None = -1, North, East, South, West }

/// <summary>A direction along the path.</summary>
public enum TileLocalDirection { None = -1, NextTile, PreviousTile, PushTile }

[Flags]
public enum TileCardinalDirectionFlags { None = 0, North = 1, East = 2, South = 4, West = 8 }

[Flags]
public enum TileLocalDirectionFlags { None = 0, NextTile = 1, PreviousTile = 2, PushTile = 4, BasicDirs = 3, All = 7 }

/// <summary>Helpers for directions on the grid.</summary>
public static class TileCardinalDirectionUtils
{
    public const int DirectionCount = 4;

    public const TileCardinalDirectionFlags ALL_DIRECTIONS = (TileCardinalDirectionFlags)15;

    public static TileCardinalDirectionFlags AsFlag(this TileCardinalDirection direction) =>
        direction == TileCardinalDirection.None ? 0 : (TileCardinalDirectionFlags)(1 << (int)direction);

    public static TileCardinalDirection Opposite(this TileCardinalDirection direction) =>
        direction == TileCardinalDirection.None ? direction : (TileCardinalDirection)(((int)direction + 2) % DirectionCount);

    public static bool ContainsDirection(this TileCardinalDirectionFlags flags, TileCardinalDirection direction) =>
        flags.HasFlag(direction.AsFlag());

    /// <summary>Returns the directions in the flags, clockwise from north.</summary>
    public static IEnumerable<TileCardinalDirection> ExpandDirections(this TileCardinalDirectionFlags flags) =>
        Enumerable.Range(0, DirectionCount).Select(value => (TileCardinalDirection)value).Where(one => flags.ContainsDirection(one));

    /// <summary>Returns the rotation for an object that faces north by default.</summary>
    [PublicAPI]
    public static Quaternion ToRotation(this TileCardinalDirection direction) =>
        direction == TileCardinalDirection.None
            ? Quaternion.Zero
            : Quaternion.CreateFromAxisAngle(Vector3.UnitY, (int)direction * MathF.PI / 2);
}

/// <summary>Helpers for directions along the path.</summary>
public static class TileLocalDirectionUtils
{
    public const int DirectionCount = 3;

    public static TileLocalDirectionFlags AsFlag(this TileLocalDirection direction) =>
        direction == TileLocalDirection.None ? 0 : (TileLocalDirectionFlags)(1 << (int)direction);

    [PublicAPI]
    public static bool ContainsDirection(this TileLocalDirectionFlags flags, TileLocalDirection direction) =>
        flags.HasFlag(direction.AsFlag());
}
