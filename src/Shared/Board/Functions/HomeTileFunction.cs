namespace MORV.Shared;

/// <summary>The lamp: landing on it gives a throw back.</summary>
public sealed class HomeTileFunction : TileFunction
{
    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
        // A full pocket gains nothing, so no answer will make the throw fly. It flies all the same.
        var session = game.GameSession;
        if (game.Stage is { } stage && session.BoardSettings.m_homeTileSKUAdded is { } refill && IsFull(session, refill.ID))
        {
            session.QueueTravel(refill.ID, AccountingHelpers.HOME_TILE_COLLECT, 1);
            stage.Queue(new PresentCurrencyTravelAction(
                AccountingHelpers.HOME_TILE_COLLECT, session.BoardSettings.m_waitForHomeTileTravelEffects));
        }

        return true;
    }

    /// <summary>Does the player hold as much of this regenerating currency as it refills to?</summary>
    public static bool IsFull(GameSession session, string sku) =>
        session.GetCurrencyTemplate(sku) is RegeneratingCurrencyTemplate template
            && session.GetBalance(sku) >= template.GetCapacity(session);
}
