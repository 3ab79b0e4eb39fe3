namespace MORV.Shared;

// What the board asks.
public sealed partial class LocSettings
{
    // With the place that it leads to as $TEXT$.
    public LocalizationText m_teleportText = new();
}
