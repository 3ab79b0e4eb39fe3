namespace MORV.Shared;

/// <summary>Turns a number of moves into the tiles that they lead over. It changes nothing, and doesn't stop at blockades.</summary>
public static class TileWalker
{
    /// <summary>Who reads on past a turnstile or a teleport gets the walk in which nobody chose.</summary>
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

            // Nobody walks backwards up a slide: it turns the token round.
            var link = moveDir;
            if (moveDir == TileLocalDirection.PreviousTile && current.GetActiveTileFunction() is PushTileFunction slide
                && slide.GetPushDirection(current) == lastSide.Opposite())
            {
                link = slide.GetPushLink(current);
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

    /// <summary>As the analytics are told of it, too.</summary>
    [JsonObject(MemberSerialization.OptIn)]
    public abstract record WalkStep;

    /// <param name="Tile">Null at a dead end.</param>
    public sealed record WalkStep_Tile(
        TileInstance? Tile, [property: JsonProperty("wi")] int WalkIndex, [property: JsonProperty("dir")] TileLocalDirection Dir) : WalkStep
    {
        [JsonProperty("ti")] public int TileIndex => Tile?.TileIndex ?? -1;
    }

    /// <summary>The walk stands on a turnstile and needs a choice.</summary>
    /// <param name="RemainingMoves">Counts the step that leaves the turnstile.</param>
    public sealed record WalkStep_Turnstile(
        TileInstance Tile, [property: JsonProperty("rm")] int RemainingMoves, TileLocalDirection Dir) : WalkStep;

    /// <summary>The tile just reached offers a teleport.</summary>
    /// <param name="RemainingMoves">Counts the step that reached the tile.</param>
    public sealed record WalkStep_Teleport(
        TileInstance Tile, [property: JsonProperty("rm")] int RemainingMoves, TileLocalDirection Dir) : WalkStep;

    /// <summary>The walk has run off the road with moves left.</summary>
    public sealed record WalkStep_NullTile : WalkStep
    {
        [JsonProperty("nt")] public bool IsNullTile => true;
    }
}
