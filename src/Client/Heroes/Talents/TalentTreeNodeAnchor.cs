namespace MORV.Client;

/// <summary>The position of one node in a tree's layout, and the seams that lead from it to the next ones.</summary>
public sealed class TalentTreeNodeAnchor : Component
{
    [FromLayout] private readonly int m_nodeIndex;
    [FromLayout] private readonly List<Animator> m_pathAnimators = [];
    [FromLayout] private readonly SceneObject m_nodeEntryAnchor = null!;

    public int NodeIndex => m_nodeIndex;

    /// <summary>The seams, in the order of the node's edges.</summary>
    public IReadOnlyList<Animator> PathAnimators => m_pathAnimators;

    public SceneObject NodeEntryAnchor => m_nodeEntryAnchor;
}
