namespace MORV.Client;

/// <summary>On an entry that holds others: says where they go.</summary>
public sealed class EntryContainerHelper : Component
{
    private readonly SceneObject m_entryParentRoot = null!;

    public SceneObject EntryParentRoot => m_entryParentRoot;
}
