namespace MORV.Client;

/// <summary>A talent tree as a strip of cloth: buttons in rows by their distance from the root, joined by seams.</summary>
public sealed class TalentTreeEntry : Component
{
    [TemplateIDField] private readonly int m_nodeEntryTID, m_seamTID;
    private readonly Label m_name = null!, m_countText = null!;
    private readonly EntryListElement m_seams = null!, m_nodes = null!;
    private readonly SceneObject m_lockObject = null!;

    private TalentTreeTemplate? m_treeTemplate;

    private IEnumerable<(int From, int To)> Edges =>
        m_treeTemplate!.m_graph.SelectMany((node, from) => node.DirectedEdges.Select(to => (from, to)));

    public void Initialize(TalentTreeTemplate tree, Action<TalentNode> onNodeClicked)
    {
        (m_treeTemplate, Owner.Name) = (tree, tree.name);
        m_name.SetText(tree.Appearance?.Name);
        m_nodes.ClearEntries();
        m_seams.ClearEntries();

        var places = Arrange(tree);
        foreach (var node in TalentNode.AllOf(tree))
        {
            var entry = m_nodes.AddEntry<TalentTreeNodeEntry>(m_nodeEntryTID)!;
            entry.Initialize(node, onNodeClicked);
            entry.Owner.Box!.AnchorMin = entry.Owner.Box.AnchorMax = places[node.Index];
        }

        // A seam is the diagonal of its box, which hangs between two buttons however tall the window is.
        foreach (var (from, to) in Edges)
        {
            var (seam, way) = (m_seams.AddEntry<Image>(m_seamTID)!, places[to] - places[from]);
            seam.Owner.Box!.AnchorMin = Vector2.Min(places[from], places[to]);
            seam.Owner.Box.AnchorMax = Vector2.Max(places[from], places[to]);
            seam.Style = way.X * way.Y > 0 ? "seam rising" : "seam";
        }
    }

    public void Refresh(CombatantSaveData hero, TalentNode chosen)
    {
        var (tree, entries) = (m_treeTemplate!, m_nodes.GetEntryList<TalentTreeNodeEntry>());
        foreach (var (node, entry) in TalentNode.AllOf(tree).Zip(entries))
            entry.Show(node.StatusFor(hero), node == chosen);
        foreach (var ((from, to), seam) in Edges.Zip(m_seams.GetEntryList<Image>()))
        {
            seam.Color = !entries[from].IsOwned || !(entries[to].IsOwned || entries[to].IsNext) ? Theme.Color("night") with { A = 0.4f }
                : entries[to].IsOwned ? Theme.Color("brassLight")
                : Theme.Color("cream") with { A = 0.6f };
        }

        m_countText.SetText("LINING_SEWN", MadlibBlock.With("CUR", entries.Count(entry => entry.IsOwned)).AddArg("MAX", tree.NumNodes));
        m_lockObject.IsActive = !hero.CanPurchaseTalentFromTree(GameManager.Session.GameSettings, tree.TID);
    }

    /// <summary>Each node's place, as fractions of the room: the root at the top, each row spread evenly.</summary>
    private static Dictionary<int, Vector2> Arrange(TalentTreeTemplate tree)
    {
        List<List<int>> rows = [];
        for (List<int> row = [0]; row.Count > 0;)
        {
            rows.Add(row);
            row = [.. row.SelectMany(index => tree.m_graph[index].DirectedEdges).Except(rows.SelectMany(placed => placed))];
        }
        return rows
            .SelectMany((row, y) => row.Select((node, x) => (node, new Vector2((x + 0.5f) / row.Count, 1 - (y + 0.5f) / rows.Count))))
            .ToDictionary();
    }
}
