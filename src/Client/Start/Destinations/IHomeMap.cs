namespace MORV.Client;

/// <summary>A screen that takes the hub's place on the table, after <see cref="HomePhase.MakeRoomForMap"/>.</summary>
public interface IHomeMap
{
    /// <summary>Clears the table at once: the next one is laid in this frame.</summary>
    void CloseMap();

    /// <summary>The way to this destination doesn't lead off the map.</summary>
    bool Holds(HomePhase.Destination destination) => false;

    /// <summary>Opens a destination that it holds.</summary>
    void OpenSecondaryUI(HomePhaseDestinationInfo info)
    {
    }
}
