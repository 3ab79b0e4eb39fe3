namespace MORV.Client;

/// <summary>What the hub is to open.</summary>
public class HomePhaseDestinationInfo(
    HomePhase.Destination destination, int targetTID = tid.NULL, int destinationStoreTID = tid.NULL, string? focusBundleSKU = null,
    MapMode mapMode = MapMode.Campaign)
{
    public HomePhase.Destination Destination { get; set; } = destination;

    /// <summary>The activity, board, host or summoning to show there; 0: none.</summary>
    public int TargetTID { get; set; } = targetTID;

    /// <summary>A store that opens with it; 0: none.</summary>
    public int DestinationStoreTID { get; set; } = destinationStoreTID;

    /// <summary>The bundle to scroll to in that store.</summary>
    public string? FocusBundleSKU { get; set; } = focusBundleSKU;

    /// <summary>Only for the map of the boards.</summary>
    public MapMode MapMode { get; set; } = mapMode;
}
