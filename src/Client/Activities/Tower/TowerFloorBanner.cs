namespace MORV.Client;

/// <summary>Shows the floor's number above a board of the tower. Also sends the player out if the tower closes during a run.</summary>
public sealed class TowerFloorBanner : Component
{
    [FromLayout] private readonly SceneObject m_banner = null!;
    [FromLayout] private readonly Label m_floorText = null!;

    private bool m_isWatching;

    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    protected override void OnActivated()
    {
        m_banner.IsActive = m_isWatching = Session.IsTowerMode;
        var floor = Tower.CurrentSessionFloorIndex;
        m_floorText.SetText("TOWER_FLOOR",
            MadlibBlock.With("CUR", floor + 1).AddArg("MAX", Session.TowerSettings.GetFinalFloorOfSection(floor) + 1));
    }

    protected override void OnUpdate()
    {
        // Do nothing if the run has ended for another reason. If the player gives up, the game mode ends too; after a win, the board is
        // busy until they leave.
        if (!m_isWatching || Tower.SessionActive || !Session.IsTowerMode || BoardHUDUI.Current is not { CanRoll: true })
            return;

        // Wait for pending requests: they will be refused for the same reason, and say so themselves. Also wait while another screen is
        // open, because it may close at the same moment with a message of its own.
        if (!ServiceManager.Instance.IsIdle || UIManager.Instance.IsTableCovered)
            return;
        m_isWatching = false;
        TowerClimb.ShowClosed();
    }
}
