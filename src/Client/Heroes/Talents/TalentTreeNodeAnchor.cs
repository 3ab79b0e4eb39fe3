namespace MORV.Client;

/// <summary>The position of one node in a tree's layout, and the seams that lead from it to the next ones.</summary>
public sealed class TalentTreeNodeAnchor : Component
{
    private readonly int m_nodeIndex;
    private readonly List<Animator> m_pathAnimators = [];
    private readonly SceneObject m_nodeEntryAnchor = null!;

    public int NodeIndex => m_nodeIndex;

    /// <summary>The seams, in the order of the node's edges.</summary>
    public IReadOnlyList<Animator> PathAnimators => m_pathAnimators;

    public SceneObject NodeEntryAnchor => m_nodeEntryAnchor;
}
