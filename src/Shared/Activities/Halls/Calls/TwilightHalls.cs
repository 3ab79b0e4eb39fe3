namespace MORV.Shared;

/// <summary>Requests the heroes that the halls recommend this time.</summary>
public sealed record GetTwilightHallsDetailsRequest(int ActivityTID);

public sealed class GetTwilightHallsDetailsResponse : MORVActivityResponse
{
    /// <summary>The heroes' template ids.</summary>
    public List<int> Heroes { get; set; } = [];
}

/// <summary>Starts a session in the halls.</summary>
/// <param name="Party">The heroes' inventory ids by position. An empty one holds <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>.</param>
/// <param name="Difficulty">The difficulty level, from 0.</param>
public sealed record StartTwilightHallsSessionRequest(int ActivityTID, List<string>? Party, int Difficulty);

/// <summary>Ends the session, if there is one.</summary>
public sealed record EndTwilightHallsSessionRequest(int ActivityTID);

/// <summary>Draws other recommended heroes.</summary>
public sealed record CSRRerollTwilightHallsHeroesRequest(int ActivityTID);
