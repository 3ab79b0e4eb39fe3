namespace MORV.Client;

/// <summary>Shows rewards or costs side by side, with one entry for each. The entries return to their pools when this is switched off.</summary>
public sealed class DisplayInfoListVisual : Component
{
    /// <summary>The default layout, for rewards that don't specify their own.</summary>
    [FromLayout] private readonly int m_entryTID;

    /// <summary>Whether the list uses entries of fixed size, for cards, instead of scaled ones, for tiles.</summary>
    [FromLayout] private readonly bool m_useFixedEntries;

    /// <summary>The layout that puts a reward's own tile above its name, for lists whose other entries have names. If 0, the tile stands alone.</summary>
    [FromLayout] private readonly int m_labeledEntryTID;

    /// <summary>The parent of the entries. If null, it is the list's own object.</summary>
    [FromLayout] private readonly SceneObject? m_entryAnchor;

    private readonly List<EntryVisual> m_entries = [];
    private readonly List<SceneObject> m_overlays = [];
    private string? m_uiMarker;

    public IReadOnlyList<EntryVisual> Entries => m_entries;

    public int EntryCount => m_entries.Count;

    /// <param name="uiMarker">Names the place where the entries are shown.</param>
    /// <param name="overlayTID">An overlay for every entry; 0 for none.</param>
    public void Initialize(IEnumerable<DisplayInfo>? displayInfos, string? uiMarker, int overlayTID = tid.NULL)
    {
        m_uiMarker = uiMarker;
        RecreateEntries(displayInfos, overlayTID);
    }

    /// <inheritdoc cref="Initialize(IEnumerable{DisplayInfo}?, string?, int)"/>
    public void Initialize(IEnumerable<SKUAmount?>? amounts, string? uiMarker, int overlayTID = tid.NULL) =>
        Initialize(AccountingHelpers.GetDisplayInfos(Session, amounts), uiMarker, overlayTID);

    public void RecreateEntries(IEnumerable<DisplayInfo>? displayInfos, int overlayTID = tid.NULL)
    {
        DestroyEntries();
        CreateEntries(displayInfos, overlayTID);
    }

    /// <summary>Adds entries after the existing ones.</summary>
    public void AddEntries(IEnumerable<DisplayInfo>? displayInfos) => CreateEntries(displayInfos, tid.NULL);

    public void Clear() => DestroyEntries();

    public void DestroyEntries()
    {
        GameObjectPool.ReleaseAllToPool(m_overlays);
        GameObjectPool.ReleaseAllToPool(m_entries);
    }

    [PublicAPI]
    public void SetAnimTrigger(string name) => m_entries.ForEach(entry => UIUtils.SetTrigger(entry.Animator, name));

    protected override void OnDeactivated()
    {
        if (!GameManager.ShuttingDown)
            DestroyEntries();
    }

    private void CreateEntries(IEnumerable<DisplayInfo>? displayInfos, int overlayTID)
    {
        foreach (var info in displayInfos?.OfType<MORVDisplayInfo>() ?? [])
        {
            if (GameObjectPool.GetFromPool<EntryVisual>(EntryTIDOf(info), m_entryAnchor ?? Owner) is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            m_entries.Add(entry);
            entry.Initialize(info, m_uiMarker);
            if (EntryVisual.CreateOverlay(entry.Owner, overlayTID) is { } overlay)
                m_overlays.Add(overlay);
        }
    }

    private int EntryTIDOf(MORVDisplayInfo info)
    {
        var own = m_useFixedEntries ? info.GetFixedEntryTID() : info.GetScaledEntryTID();
        if (own == tid.NULL)
            return m_entryTID;
        return m_labeledEntryTID == tid.NULL ? own : m_labeledEntryTID;
    }
}
