namespace MORV.Client;

/// <summary>A list of players who are in a tournament. The player's own row has a look of its own.</summary>
public abstract class TournamentPlayerListScreen : TournamentScreen
{
    private readonly CullToRect m_entryCullToRect = null!;
    [TemplateIDField] private readonly int m_normalEntryTID;
    [TemplateIDField] private readonly int m_localPlayerEntryTID;

    public int NormalEntryTID => m_normalEntryTID;

    public int LocalPlayerEntryTID => m_localPlayerEntryTID;

    /// <summary>A board has the first players, and then the local one, however far down they stand.</summary>
    /// <returns>The place, from 1.</returns>
    protected static int GetPosition(TournamentLeaderboardInfo board, int index) =>
        board.Entries[index]?.PlayerID == MORVUserManager.LocalPlayerHandleID ? (int)board.PlayerPosition + 1 : index + 1;

    protected override void OnDeactivated() => ClearEntries();

    protected void ClearEntries() => m_entryCullToRect.Clear();

    /// <param name="makeNode">Gets the layout of the row. Who has no id has no row either.</param>
    protected void AddEntry(string? playerID, Func<int, PvPTournamentPlayerEntryCullNodeData> makeNode)
    {
        if (string.IsNullOrEmpty(playerID))
            return;
        m_entryCullToRect.AddCullNode(makeNode(playerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID : m_normalEntryTID));
        PublicPlayerInfoManager.Instance.GetPublicPlayerData(playerID);
    }

    /// <summary>In their order. A gap keeps its place.</summary>
    protected void CreateEntries(PvPTournamentLeagueInfo? league, TournamentLeaderboardInfo board)
    {
        ClearEntries();
        foreach (var (index, entry) in board.Entries.Index())
            AddEntry(entry?.PlayerID, rowTID => new(rowTID, league, entry!, GetPosition(board, index)));

        // All at once: a row that is scrolled into view finds its player known.
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }
}
