namespace MORV.Shared;

/// <summary>A tree of talents that a hero buys one after another, starting with node 0 and following the edges.</summary>
[CreateETLObjectType("talenttree")]
public sealed class TalentTreeTemplate : TemplateObject, IHasAppearance
{
    private readonly AppearanceComponent? m_appearance;
    [ReorderableListField] public List<TalentGraphNode> m_graph = [];

    public AppearanceComponent? Appearance => m_appearance;
    public int NumNodes => m_graph.Count;

    public TalentGraphNode? GetNode(int index) => m_graph.ElementAtOrDefault(index);

    /// <summary>Returns the nodes that the hero can buy next.</summary>
    /// <param name="owned">Receives the hero's nodes that are reachable from the root.</param>
    public List<int> FindGraphLeafIndices(CombatantSaveData hero, List<int>? owned = null)
    {
        bool IsOwned(int index) => hero.Talents.Contains(new TalentSaveData(TID, index));

        var reached = Walk(IsOwned);
        owned?.AddRange(reached.Where(IsOwned));
        return reached.FindAll(index => !IsOwned(index));
    }

    public bool IsLeafNode(CombatantSaveData hero, int index) => FindGraphLeafIndices(hero).Contains(index);

    public List<int> FindPreviousNodeIndices(int index) =>
        [.. Enumerable.Range(0, NumNodes).Where(from => GetEdgeIndex(from, index) >= 0)];

    public int GetEdgeIndex(int from, int to) => GetNode(from)?.DirectedEdges.IndexOf(to) ?? -1;

    public override void Check(ContentReport report)
    {
        foreach (var edge in m_graph.SelectMany(node => node.DirectedEdges).Where(edge => GetNode(edge) is null))
            report.Error(this, nameof(m_graph), $"an edge leads to node {edge}, which doesn't exist");
        foreach (var node in Enumerable.Range(0, NumNodes).Except(Walk(_ => true)))
            report.Error(this, nameof(m_graph), $"node {node} can't be reached from node 0");
    }

    /// <summary>Returns the nodes found by a breadth-first search from the root that only continues from passable nodes.</summary>
    private List<int> Walk(Func<int, bool> passable)
    {
        List<int> reached = NumNodes > 0 ? [0] : [];
        for (var i = 0; i < reached.Count; i++)
        {
            if (passable(reached[i]))
                reached.AddRange([.. m_graph[reached[i]].DirectedEdges.Except(reached).Where(edge => GetNode(edge) is not null)]);
        }
        return reached;
    }

    public sealed class TalentGraphNode : AutoPropertyBase
    {
        [TemplateIDField(typeof(TalentTemplate), Required = true)] public int m_talentTID;
        public int m_rankRequired;
        public List<int> m_directedEdges = [];
        public List<SKUAmount> m_costs = [];

        public IReadOnlyList<int> DirectedEdges => m_directedEdges;
        public IReadOnlyList<SKUAmount> Costs => m_costs;
    }
}
