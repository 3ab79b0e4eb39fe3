namespace MORV.Shared;

/// <summary>Which heroes the halls ask for this time.</summary>
public sealed record GetTwilightHallsDetailsRequest(int ActivityTID);

public sealed class GetTwilightHallsDetailsResponse : MORVActivityResponse
{
    /// <summary>Their templates.</summary>
    public List<int> Heroes { get; set; } = [];
}

/// <summary>Begins a walk.</summary>
/// <param name="Party">Inventory ids, place by place; an empty place holds <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>.</param>
/// <param name="Difficulty">The depth, from 0.</param>
public sealed record StartTwilightHallsSessionRequest(int ActivityTID, List<string>? Party, int Difficulty);

/// <summary>Ends the walk, if one runs.</summary>
public sealed record EndTwilightHallsSessionRequest(int ActivityTID);

/// <summary>Has the halls ask for others.</summary>
public sealed record CSRRerollTwilightHallsHeroesRequest(int ActivityTID);
