namespace MORV.Client;

/// <summary>A destination that the hub should open.</summary>
public class HomePhaseDestinationInfo(
    HomePhase.Destination destination, int targetTID = tid.NULL, int destinationStoreTID = tid.NULL, string? focusBundleSKU = null,
    MapMode mapMode = MapMode.Campaign)
{
    public HomePhase.Destination Destination { get; set; } = destination;

    /// <summary>The activity, dungeon, board, summoning or tournament host to show there. 0 for none in particular.</summary>
    public int TargetTID { get; set; } = targetTID;

    /// <summary>The store that opens with it, or 0 for none.</summary>
    public int DestinationStoreTID { get; set; } = destinationStoreTID;

    /// <summary>The bundle to scroll to in that store.</summary>
    public string? FocusBundleSKU { get; set; } = focusBundleSKU;

    /// <summary>Only used for the map of the boards.</summary>
    public MapMode MapMode { get; set; } = mapMode;
}
