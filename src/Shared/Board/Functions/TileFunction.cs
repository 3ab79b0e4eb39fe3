namespace MORV.Shared;

/// <summary>
/// What a tile does. Many tiles share the same function, so it has no state. Effects such as cards and healing are decided by the service
/// when the move is finalized, and returned as turn states. The service has a matching class for each function, unless that is marked with
/// <see cref="NoServiceActionAttribute"/>.
/// </summary>
public abstract class TileFunction : PolymorphicObject
{
    public virtual void InitTile(TileInstance tile, TileTemplate baseTemplate) => tile.SetTemplate(baseTemplate, baseTemplate.Function);

    public virtual void OnPassTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
    }

    /// <summary>Returns the link along which a token that lands here is pushed to the next tile, where it lands again. None if it stays.</summary>
    public virtual TileLocalDirection GetPushLink(TileInstance tile) => TileLocalDirection.None;

    /// <returns>True if the move is over, false if the token moves on.</returns>
    public virtual bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
        var link = GetPushLink(tile);
        if (link == TileLocalDirection.None || tile.GetLinkedTile(link) is null)
            return true;

        game.QueueAction(new PushPlayerToTileAction(link, participant.GetDataByType<OrignalMoveAmountData>()?.Amount ?? 0));
        return false;
    }

    public virtual void OnTileResolved(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
    }

    /// <summary>For functions that react when another tile notifies this one. Nothing calls it: the service counts such hits itself.</summary>
    [PublicAPI]
    public virtual void OnTileNotified(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
    }

    /// <summary>Returns the functions with which this tile can draw cards, now or in a later tier.</summary>
    public virtual IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex) => [];
}

/// <summary>Marks functions for which the service has nothing to do when a move ends on their tile.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NoServiceActionAttribute : Attribute;
