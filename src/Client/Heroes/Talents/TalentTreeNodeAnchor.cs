namespace MORV.Client;

/// <summary>Where a tree has one of its nodes, and the seams that lead on from there.</summary>
public sealed class TalentTreeNodeAnchor : Component
{
    private readonly int m_nodeIndex;
    private readonly List<Animator> m_pathAnimators = [];
    private readonly SceneObject m_nodeEntryAnchor = null!;

    public int NodeIndex => m_nodeIndex;

    /// <summary>In the order of the node's edges.</summary>
    public IReadOnlyList<Animator> PathAnimators => m_pathAnimators;

    public SceneObject NodeEntryAnchor => m_nodeEntryAnchor;
}
