namespace MORV.Shared;

/// <summary>The lamp: landing on it gives a throw back.</summary>
public sealed class HomeTileFunction : TileFunction
{
    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
        // Above what refills by itself, the gain is told in words. The board waits while they are read.
        var session = game.GameSession;
        if (game.Stage is { } stage && session.BoardSettings.m_homeTileSKUAdded is { } gain && IsFull(session, gain.ID))
        {
            stage.Queue(new PresentCurrencyTravelAction(
                AccountingHelpers.HOME_TILE_COLLECT, session.BoardSettings.m_waitForHomeTileTravelEffects));
        }

        return true;
    }

    /// <summary>Does the player hold as much of this regenerating currency as it refills to?</summary>
    private static bool IsFull(GameSession session, string sku) =>
        session.GetCurrencyTemplate(sku) is RegeneratingCurrencyTemplate template
            && session.GetBalance(sku) >= template.GetCapacity(session);
}
