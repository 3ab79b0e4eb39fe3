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
        {
            if (AddEntry<EntryVisual>(info.ScaledEntryVisualTID != 0 ? info.ScaledEntryVisualTID : m_entryTID) is not { } entry)
                continue;

            // It comes from the pool as the last screen has left it, perhaps fanned out or half dealt.
            entry.Owner.ResetPlacement();
            (entry.Owner.Box!.AnchoredPosition, entry.Owner.Box.Alpha) = (Vector2.Zero, 1);
            entry.Initialize(info);
        }
    }
}
