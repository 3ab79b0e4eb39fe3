namespace MORV.Shared;

/// <summary>Finds the tiles on the way of a move. It changes nothing, and ignores blockades.</summary>
public static class TileWalker
{
    /// <summary>Enumerates the steps of a move. After a turnstile or a teleport, it continues as if the player had chosen nothing.</summary>
    public static IEnumerable<WalkStep> WalkTiles(TileInstance? startTile, int moveCount, TileLocalDirection moveDir)
    {
        var current = startTile;
        var lastSide = TileCardinalDirection.None;
        for (var index = 0; index < moveCount; index++)
        {
            if (current is null)
            {
                yield return new WalkStep_NullTile();
                yield break;
            }

            // A token can't move backwards against a push tile. It is turned round and continues forwards.
            var link = moveDir;
            if (moveDir == TileLocalDirection.PreviousTile && current.GetActiveTileFunction() is PushTileFunction push
                && push.GetPushDirection(current) == lastSide.Opposite())
            {
                link = push.GetPushLink(current);
                moveDir = TileLocalDirection.NextTile;
            }

            var next = current.GetLinkedTile(link);
            if (next is not null)
            {
                lastSide = current.GetCardinalDirectionForLink(link);
            }
            else if (current.CurrentConnectionPolicy is TurnstileConnectionPolicy)
            {
                yield return new WalkStep_Turnstile(current, moveCount - index, moveDir);
                next = current.GetForcedTurnstileChoice();
            }

            yield return new WalkStep_Tile(next, index, moveDir);
            if (next?.ShouldShowTeleportPrompt(moveDir) == true)
                yield return new WalkStep_Teleport(next, moveCount - index, moveDir);
            current = next;
        }
    }

    /// <summary>A step of the move. The analytics get it in this form, too.</summary>
    [JsonObject(MemberSerialization.OptIn)]
    public abstract record WalkStep;

    /// <param name="Tile">Null at a dead end.</param>
    public sealed record WalkStep_Tile(
        TileInstance? Tile, [property: JsonProperty("wi")] int WalkIndex, [property: JsonProperty("dir")] TileLocalDirection Dir) : WalkStep
    {
        [JsonProperty("ti")] public int TileIndex => Tile?.TileIndex ?? -1;
    }

    /// <summary>The token is on a turnstile, and the player must choose a direction.</summary>
    /// <param name="RemainingMoves">Includes the step that leaves the turnstile.</param>
    public sealed record WalkStep_Turnstile(
        TileInstance Tile, [property: JsonProperty("rm")] int RemainingMoves, TileLocalDirection Dir) : WalkStep;

    /// <summary>The token has reached a tile with a teleport that the player can use.</summary>
    /// <param name="RemainingMoves">Includes the step that reached the tile.</param>
    public sealed record WalkStep_Teleport(
        TileInstance Tile, [property: JsonProperty("rm")] int RemainingMoves, TileLocalDirection Dir) : WalkStep;

    /// <summary>The path has ended before the move was over.</summary>
    public sealed record WalkStep_NullTile : WalkStep
    {
        [JsonProperty("nt")] public bool IsNullTile => true;
    }
}
