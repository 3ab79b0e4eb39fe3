namespace MORV.Client;

/// <summary>Over a board of the tower: the floor that it is. It also leads the player out when the tower closes under a run.</summary>
public sealed class TowerFloorBanner : Component
{
    private readonly SceneObject m_banner = null!;
    private readonly Label m_floorText = null!;

    private bool m_isWatching;

    private static TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    protected override void OnActivated()
    {
        m_banner.IsActive = m_isWatching = Session.IsTowerMode;
        var floor = Tower.m_currentSessionFloorIndex;
        m_floorText.SetText("TOWER_FLOOR",
            MadlibBlock.With("CUR", floor + 1).AddArg("MAX", Session.TowerSettings.GetFinalFloorOfSection(floor) + 1));
    }

    protected override void OnUpdate()
    {
        // A run that the player ends takes the game mode with it; one that is won keeps the board busy until it is left.
        if (!m_isWatching || Tower.m_sessionActive || !Session.IsTowerMode || BoardHUDUI.Current is not { CanRoll: true })
            return;

        // What the player has just asked for is refused for the same reason, and told first. Who looks at something else is told
        // when back at the board: that may close at the same moment, with a box of its own.
        if (!ServiceManager.Instance.IsIdle || UIManager.Instance.IsTableCovered)
            return;
        m_isWatching = false;
        TowerClimb.ShowClosed();
    }
}
