namespace MORV.Shared;

/// <summary>
/// What a tile does. Many tiles share one function, so it keeps no state. Cards, healing and the like are decided by the
/// service when the move is finalized, and come back as turn states: each function has a class there, or says that there is
/// <see cref="NoServiceActionAttribute">nothing to settle</see>.
/// </summary>
public abstract class TileFunction : PolymorphicObject
{
    public virtual void InitTile(TileInstance tile, TileTemplate baseTemplate) => tile.SetTemplate(baseTemplate, baseTemplate.m_function);

    public virtual void OnPassTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
    }

    /// <summary>The link along which a token that lands here is sent one tile on, and lands again; None: it stays.</summary>
    public virtual TileLocalDirection GetPushLink(TileInstance tile) => TileLocalDirection.None;

    /// <returns>True when the move is over; false when the token is sent on.</returns>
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

    /// <summary>Another tile has sent word to this one.</summary>
    public virtual void OnTileNotified(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
    }

    /// <summary>The functions by which a tile with this one can draw cards, now or in a later tier.</summary>
    public virtual IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex) => [];
}

/// <summary>For functions that leave the service nothing to do when a move ends on their tile.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NoServiceActionAttribute : Attribute;
