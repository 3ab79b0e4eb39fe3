namespace MORV.Client;

/// <summary>Shows rewards or costs side by side, an entry for each, under its own object.</summary>
public sealed class DisplayInfoListVisual : EntryListElement
{
    /// <summary>The entry for all that names none of its own.</summary>
    private readonly int m_entryTID;

    public void Initialize(IEnumerable<DisplayInfo> displayInfos)
    {
        ClearEntries();
        AddEntries(displayInfos);
    }

    public void AddEntries(IEnumerable<DisplayInfo> displayInfos)
    {
        foreach (var info in displayInfos.OfType<MORVDisplayInfo>())
            AddEntry<EntryVisual>(info.ScaledEntryVisualTID != 0 ? info.ScaledEntryVisualTID : m_entryTID)?.Initialize(info);
    }
}
