namespace MORV.Client;

/// <summary>Lists players whose avatars overlap on a league's track, so that one of them can be selected.</summary>
public sealed class PvPTournamentAvatarListPanel : Component, IBackHandler
{
    [FromLayout, TemplateIDField] private readonly int m_normalEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_localPlayerEntryTID;
    [FromLayout] private readonly EntryListElement m_entryAnchor = null!;

    public void ShowPlayerEntries(IReadOnlyList<PvPTournamentPlayerEntry?> entries)
    {
        RecreatePlayerEntries(entries);
        Owner.IsActive = true;
    }

    public void RecreatePlayerEntries(IReadOnlyList<PvPTournamentPlayerEntry?> entries)
    {
        ClearPlayerEntries();
        foreach (var entry in entries.OfType<PvPTournamentPlayerEntry>())
        {
            var rowTID = entry.PlayerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID : m_normalEntryTID;
            m_entryAnchor.AddEntry<PvPTournamentPlayerEntry>(rowTID)?.Initialize(entry);
        }
    }

    public void ClearPlayerEntries() => m_entryAnchor.ClearEntries();

    /// <summary>Closes the panel. Called only while it is open.</summary>
    public bool StepBack()
    {
        OnCloseClicked();
        return true;
    }

    [FromLayout]
    private void OnCloseClicked() => Owner.IsActive = false;
}
