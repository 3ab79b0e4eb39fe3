namespace MORV.Client;

/// <summary>Shows rewards or costs side by side, an entry for each. They go back to their pools when it is switched off.</summary>
public sealed class DisplayInfoListVisual : Component
{
    /// <summary>The entry for all that names none of its own.</summary>
    private readonly int m_entryTID;

    /// <summary>It was built for cards that keep their size, not for tiles.</summary>
    private readonly bool m_useFixedEntries;

    /// <summary>All are tiles of one kind, also a look, whose own entry is larger. Only loot and points keep theirs, which tell more.</summary>
    private readonly bool m_keepsTiles;

    /// <summary>Null: the entries lie under its own object.</summary>
    private readonly SceneObject? m_entryAnchor;

    private readonly List<EntryVisual> m_entries = [];
    private readonly List<SceneObject> m_overlays = [];
    private string? m_uiMarker;

    public IReadOnlyList<EntryVisual> Entries => m_entries;

    public int EntryCount => m_entries.Count;

    /// <param name="uiMarker">Tells the entries where they are shown.</param>
    /// <param name="overlayTID">Laid over every entry; 0: nothing.</param>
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
        Clear();
        CreateEntries(displayInfos, overlayTID);
    }

    /// <summary>After those that are there.</summary>
    public void AddEntries(IEnumerable<DisplayInfo>? displayInfos) => CreateEntries(displayInfos, tid.NULL);

    public void Clear()
    {
        GameObjectPool.ReleaseAllToPool(m_overlays);
        GameObjectPool.ReleaseAllToPool(m_entries);
    }

    public void SetAnimTrigger(string name) => m_entries.ForEach(entry => UIUtils.SetTrigger(entry.Animator, name));

    protected override void OnDeactivated() => Clear();

    private void CreateEntries(IEnumerable<DisplayInfo>? displayInfos, int overlayTID)
    {
        foreach (var info in displayInfos?.OfType<MORVDisplayInfo>() ?? [])
        {
            var own = m_keepsTiles && info is not DescriptorDisplayInfo { Descriptor: LootDescriptorTemplate or PvPDescriptorTemplate } ? tid.NULL
                : m_useFixedEntries ? info.GetFixedEntryTID() : info.GetScaledEntryTID();
            if (GameObjectPool.GetFromPool<EntryVisual>(own != tid.NULL ? own : m_entryTID, m_entryAnchor ?? Owner) is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            m_entries.Add(entry);
            entry.Initialize(info, m_uiMarker);
            if (EntryVisual.CreateOverlay(entry.Owner, overlayTID) is { } overlay)
                m_overlays.Add(overlay);
        }
    }
}
