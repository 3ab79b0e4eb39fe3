namespace MORV.Client;

/// <summary>How a board of several areas looks once a teleport has led to one of them.</summary>
public sealed class TeleportDisplaySettings : Component
{
    /// <summary>The destination.</summary>
    public readonly int m_tileIndex;

    /// <summary>Null: the camera's own.</summary>
    public readonly CameraSettings? m_cameraSettings;

    /// <summary>The board looks as in that state of its story; -1: as in the present one.</summary>
    public readonly int m_storyStateIndex = -1;

    /// <summary>Seen only here, and everywhere but here.</summary>
    private readonly List<SceneObject> m_showObjects = [], m_hideObjects = [];

    internal void Show(bool isHere)
    {
        m_showObjects.ForEach(it => it.IsActive = isHere);
        m_hideObjects.ForEach(it => it.IsActive = !isHere);
    }
}
