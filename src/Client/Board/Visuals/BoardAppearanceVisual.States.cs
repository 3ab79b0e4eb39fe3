namespace MORV.Client;

// Changes the board's look with the progress of the story, and with the area to which the last teleport led.
public sealed partial class BoardAppearanceVisual
{
    /// <summary>The light of the board; 0 for the usual one.</summary>
    [FromLayout] private readonly int m_renderStateTID;

    /// <summary>The light of battles on the board; 0 for the usual one.</summary>
    [FromLayout] private readonly int m_combatRenderStateTID;

    private BoardStateManager? m_stateManager;
    private List<TeleportDisplaySettings>? m_teleportDisplaySettings;
    private int m_storyStepIndex;

    public BoardStateManager? StateManager => m_stateManager ??= Owner.All<BoardStateManager>(inactiveToo: true).FirstOrDefault();

    /// <summary>The areas with their own look, in the order of the layout.</summary>
    public IReadOnlyList<TeleportDisplaySettings> TeleportAreas => TeleportDisplays;

    private List<TeleportDisplaySettings> TeleportDisplays =>
        m_teleportDisplaySettings ??= Owner.All<TeleportDisplaySettings>(inactiveToo: true);

    public int GetCombatRenderStateTID() => m_combatRenderStateTID;

    /// <summary>Returns whether this teleport leads to an area with its own look. Then the change should be hidden.</summary>
    public bool HasTeleportDisplay(int tileIndex) => TeleportDisplays.Exists(area => area.m_tileIndex == tileIndex);

    /// <summary>Applies the scenery, the light and the camera's boundaries of a story step.</summary>
    /// <param name="isTransition">Whether the light changes gradually, because the player is watching.</param>
    /// <param name="teleportOverride">The index of a state to use instead of the step's own, or -1.</param>
    public void ApplyStoryStepIndexToStateManager(int index, bool isTransition, int teleportOverride = -1)
    {
        m_storyStepIndex = index;

        // Journeys use the look of the board after its story.
        var isOver = m_game.GameSession.AdventureMapSettings.IsJourneyBoard(m_game.BoardTID);
        var state = StateManager?.ShowStoryState(isOver ? int.MaxValue : index, teleportOverride);
        LimitCamera(AssetCacher.Instance.CacheAsset<CameraBoundaries>(state?.m_cameraBoundaries ?? tid.NULL));
        SetInteger("nStoryState", state?.m_animatorState ?? 0);
        EnvironmentRenderStateManager.Instance.ReplaceState(
            state is { m_renderStateTID: not tid.NULL } ? state.m_renderStateTID : m_renderStateTID, this,
            isTransition ? m_game.GameSession.BoardSettings.LayoutTransitionDuration : 0);
    }

    public void ApplyDynamicStates(bool playSounds) =>
        StateManager?.ApplyDynamicStates(m_game.SaveData.GetDynamicStateInitInfo(), playSounds);

    /// <summary>Shows the area to which a teleport leads. If it has no look of its own, the board looks as it does outside these areas.</summary>
    public void UpdateDisplayForTeleportToTile(int tileIndex)
    {
        var area = TeleportDisplays.Find(area => area.m_tileIndex == tileIndex);
        TeleportDisplays.ForEach(other => other.Show(isHere: false));
        area?.Show(isHere: true);
        m_camera.ActiveCameraSettings = area?.m_cameraSettings ?? m_camera.Owner.Get<CameraSettings>()!;
        if (TeleportDisplays.Exists(other => other.m_storyStateIndex >= 0))
            ApplyStoryStepIndexToStateManager(m_storyStepIndex, isTransition: false, area?.m_storyStateIndex ?? -1);
    }
}
