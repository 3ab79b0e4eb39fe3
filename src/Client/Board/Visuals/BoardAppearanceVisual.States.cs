namespace MORV.Client;

// What the board shows of its story, and of the area that the last teleport has led to.
public sealed partial class BoardAppearanceVisual
{
    /// <summary>The light of the board, and of battles on it; 0: the usual one.</summary>
    private readonly int m_renderStateTID, m_combatRenderStateTID;

    private BoardStateManager? m_stateManager;
    private List<TeleportDisplaySettings>? m_teleportDisplaySettings;
    private int m_storyStepIndex;

    public BoardStateManager? StateManager => m_stateManager ??= Owner.All<BoardStateManager>(inactiveToo: true).FirstOrDefault();

    /// <summary>The areas that look different, in the order of the layout.</summary>
    public IReadOnlyList<TeleportDisplaySettings> TeleportAreas => TeleportDisplays;

    private List<TeleportDisplaySettings> TeleportDisplays =>
        m_teleportDisplaySettings ??= Owner.All<TeleportDisplaySettings>(inactiveToo: true);

    public int GetCombatRenderStateTID() => m_combatRenderStateTID;

    /// <summary>The board looks different where this teleport leads to, so the change is better hidden.</summary>
    public bool HasTeleportDisplay(int tileIndex) => TeleportDisplays.Exists(area => area.m_tileIndex == tileIndex);

    /// <summary>Scenery, light and what the camera may show, as a step of the story has them.</summary>
    /// <param name="isTransition">The light changes slowly, before the player's eyes.</param>
    /// <param name="teleportOverride">Names a state directly; -1: the step decides.</param>
    public void ApplyStoryStepIndexToStateManager(int index, bool isTransition, int teleportOverride = -1)
    {
        m_storyStepIndex = index;

        // A journey leads through a place whose story is over.
        var isOver = m_game.GameSession.AdventureMapSettings.IsJourneyBoard(m_game.BoardTID);
        var state = StateManager?.ShowStoryState(isOver ? int.MaxValue : index, teleportOverride);
        LimitCamera(AssetCacher.Instance.CacheAsset<CameraBoundaries>(state?.m_cameraBoundaries ?? tid.NULL));
        SetInteger("nStoryState", state?.m_animatorState ?? 0);
        EnvironmentRenderStateManager.Instance.ReplaceState(
            state is { m_renderStateTID: not tid.NULL } ? state.m_renderStateTID : m_renderStateTID, this,
            isTransition ? m_game.GameSession.BoardSettings.m_layoutTransitionDuration : 0);
    }

    public void ApplyDynamicStates(bool playSounds) =>
        StateManager?.ApplyDynamicStates(m_game.SaveData.GetDynamicStateInitInfo(), playSounds);

    /// <summary>Shows the area that a teleport leads to; one that has no look of its own is shown as the board began.</summary>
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
