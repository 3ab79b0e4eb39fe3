namespace MORV.Shared;

/// <summary>The home tile, which gives the player a movement roll when the token lands there.</summary>
public sealed class HomeTileFunction : TileFunction
{
    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
        // If the currency is already full, a text shows the extra reward. The board waits until it has been read.
        var session = game.GameSession;
        if (game.Stage is { } stage && session.BoardSettings.HomeTileSKUAdded is { } gain && IsFull(session, gain.ID))
        {
            stage.QueueAction(new PresentCurrencyTravelAction(
                AccountingHelpers.HOME_TILE_COLLECT, session.BoardSettings.WaitForHomeTileTravelEffects));
        }

        return true;
    }

    /// <summary>Whether the player has at least as much of a regenerating currency as it refills to.</summary>
    private static bool IsFull(GameSession session, string sku) =>
        session.GetCurrencyTemplate(sku) is RegeneratingCurrencyTemplate template
            && session.GetBalance(sku) >= template.GetCapacity(session);
}
