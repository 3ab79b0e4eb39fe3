namespace MORV.Shared;

/// <summary>A request that takes some of its members from the player's state when it is sent.</summary>
public interface ISelfFillingRequest
{
    /// <returns>False: the state doesn't allow the request, and it isn't sent.</returns>
    bool TryFillIn(GameSession session);
}
