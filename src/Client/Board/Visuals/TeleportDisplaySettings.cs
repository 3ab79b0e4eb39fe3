namespace MORV.Client;

/// <summary>How a board with several areas looks after a teleport into one of them.</summary>
public sealed class TeleportDisplaySettings : Component
{
    /// <summary>The tile that the teleport leads to.</summary>
    [FromLayout] public readonly int m_tileIndex;

    /// <summary>Null for the camera's own settings.</summary>
    [FromLayout] public readonly CameraSettings? m_cameraSettings;

    /// <summary>The index of the story state that the board shows in this area; -1 for the current one.</summary>
    [FromLayout] public readonly int m_storyStateIndex = -1;

    /// <summary>Objects that are shown only in this area.</summary>
    [FromLayout] private readonly List<SceneObject> m_showObjects = [];

    /// <summary>Objects that are hidden only in this area.</summary>
    [FromLayout] private readonly List<SceneObject> m_hideObjects = [];

    internal void Show(bool isHere)
    {
        m_showObjects.ForEach(it => it.IsActive = isHere);
        m_hideObjects.ForEach(it => it.IsActive = !isHere);
    }
}
