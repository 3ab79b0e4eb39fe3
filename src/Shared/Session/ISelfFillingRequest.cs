namespace MORV.Shared;

/// <summary>A request that fills in some of its properties from the player's data when it is sent.</summary>
public interface ISelfFillingRequest
{
    /// <returns>False if the request isn't possible at the moment, so that it isn't sent.</returns>
    bool TryFillIn(GameSession session);
}
