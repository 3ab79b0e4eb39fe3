namespace MORV.Shared;

// Questions on the board.
public sealed partial class LocSettings
{
    // $TEXT$ is the destination.
    public LocalizationText m_teleportText = new();
}
