namespace MORV.Client;

/// <summary>A screen that replaces the hub on the table. It's opened after <see cref="HomePhase.MakeRoomForMap"/>.</summary>
public interface IHomeMap
{
    /// <summary>Clears the table at once, because something else is placed on it in the same frame.</summary>
    void CloseMap();

    /// <summary>Whether this destination can be opened without leaving the map.</summary>
    bool Holds(HomePhase.Destination destination) => false;

    /// <summary>Opens a destination for which <see cref="Holds"/> returns true.</summary>
    void OpenSecondaryUI(HomePhaseDestinationInfo info)
    {
    }
}
