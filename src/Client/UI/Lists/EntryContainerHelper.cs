namespace MORV.Client;

/// <summary>Sits on an entry that contains others, and says under which object they go.</summary>
public sealed class EntryContainerHelper : Component
{
    [FromLayout] private readonly SceneObject m_entryParentRoot = null!;

    public SceneObject EntryParentRoot => m_entryParentRoot;
}
