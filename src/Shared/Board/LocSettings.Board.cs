namespace MORV.Shared;

// Questions on the board.
public sealed partial class LocSettings
{
    // $TEXT$ is the destination.
    private readonly LocalizationText m_teleportText = new();

    public LocalizationText TeleportText => m_teleportText;
}
