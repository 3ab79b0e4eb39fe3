namespace MORV.Client;

/// <summary>Shows the map on the table while its screen is open, and controls where the camera looks.</summary>
public sealed class AdventureMapDisplay
{
    /// <summary>Can be used instead of a board's id: the camera doesn't move, and the next place to play is highlighted.</summary>
    public const int DONT_FOCUS_CAMERA_TID = -1;

    /// <summary>How many seconds the camera takes from one place to the next.</summary>
    private const float TURN_TIME = 0.1f;

    private AdventureMapAppearanceVisual? m_mapAppearance;

    public MapMode MapMode { get; private set; }

    public AdventureMapAppearanceVisual? MapAppearance => m_mapAppearance.OrNone();

    /// <summary>Whether the map is showing a completed board's star. The player can only watch meanwhile.</summary>
    public bool IsAnimationRunning => MapAppearance is { IsAnimationRunning: true };

    private static AdventureMapSettings Settings => Session.AdventureMapSettings;

    /// <param name="boardTID">The board to look at; 0 returns to the camera's last position.</param>
    public void Init(int boardTID, MapMode mode)
    {
        MapMode = mode;
        CreateMapAppearance();
        if (boardTID == DONT_FOCUS_CAMERA_TID)
            MapAppearance?.HighlightCurrentBoardToken();
        else if (boardTID == tid.NULL)
            MapAppearance?.SetCameraOnLastPosition();
        else
            MapAppearance?.SetCameraOn(boardTID);
    }

    public void Deinit()
    {
        DestroyMapAppearance();
        MapMode = MapMode.Campaign;
    }

    public void DestroyMapAppearance()
    {
        if (MapAppearance is not { } map || EnvironmentRenderStateManager.ShuttingDown || GameManager.ShuttingDown)
            return;
        EnvironmentRenderStateManager.Instance.PopState();
        map.Deinit();
        m_mapAppearance = null;
    }

    /// <summary>Switches an inspector to the previous place. Before the first comes the last.</summary>
    public void FocusOnPredecessor(MapNodeInspectorUI inspector)
    {
        if (MapAppearance?.GetPredecessorForBoard(inspector.LevelInfo) is not { } level)
            return;
        MapAppearance.MoveCameraTo(level, TURN_TIME);
        inspector.Initialize(level, MapAppearance.GetPredecessorForBoard(level));
    }

    public void FocusOnSuccessor(MapNodeInspectorUI inspector)
    {
        if (MapAppearance?.GetSuccessorForBoard(inspector.LevelInfo) is not { } level)
            return;
        MapAppearance.MoveCameraTo(level, TURN_TIME);
        inspector.Initialize(level, inspector.LevelInfo);
    }

    public void CreateMapAppearance()
    {
        if (MapAppearance is null)
        {
            m_mapAppearance = GameObjectPool.GetFromPool<AdventureMapAppearanceVisual>(Settings.AdventureMapTID);
            if (m_mapAppearance is null)
                return;
            m_mapAppearance.Owner.ResetPlacement();
            m_mapAppearance.Owner.IsActive = true;
            EnvironmentRenderStateManager.Instance.PushState(Settings.RenderStateTID, m_mapAppearance);
        }

        MapAppearance?.Initialize(Settings, MapMode);
    }
}
