namespace MORV.Client;

/// <summary>A place on a visual, found by the name of its object: where effects play, fighters stand, texts start.</summary>
public sealed class EffectAttachPoint : Component
{
    [FromLayout] private readonly Vector3 m_offset;

    private Model? m_meshTarget;

    public SceneObject Trans => Owner;

    /// <summary>An offset that users of the point add to its position.</summary>
    public Vector3 Offset => m_offset;

    /// <summary>The model that effects at this point are attached to.</summary>
    public Model? MeshTarget { get => m_meshTarget; set => m_meshTarget = value; }
}
