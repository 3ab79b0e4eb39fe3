namespace MORV.Client;

/// <summary>A list of players in a tournament. The local player's row has a different layout.</summary>
public abstract class TournamentPlayerListScreen : TournamentScreen
{
    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout, TemplateIDField] private readonly int m_normalEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_localPlayerEntryTID;

    public int NormalEntryTID => m_normalEntryTID;

    public int LocalPlayerEntryTID => m_localPlayerEntryTID;

    /// <summary>
    /// Returns the position of an entry. A leaderboard contains the top players, followed by the local player, whose position may be much
    /// lower.
    /// </summary>
    /// <returns>The position, counted from 1.</returns>
    protected static int GetPosition(TournamentLeaderboardInfo board, int index) =>
        board.Entries[index]?.PlayerID == MORVUserManager.LocalPlayerHandleID ? (int)board.PlayerPosition + 1 : index + 1;

    protected override void OnDeactivated() => ClearEntries();

    protected void ClearEntries() => m_entryCullToRect.Clear();

    /// <param name="makeNode">Receives the row's layout. Not called for a player without an id, who gets no row.</param>
    protected void AddEntry(string? playerID, Func<int, PvPTournamentPlayerEntryCullNodeData> makeNode)
    {
        if (string.IsNullOrEmpty(playerID))
            return;
        m_entryCullToRect.AddCullNode(makeNode(playerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID : m_normalEntryTID));
        PublicPlayerInfoManager.Instance.GetPublicPlayerData(playerID);
    }

    /// <summary>Creates the rows in the leaderboard's order. Missing entries are skipped, but their position stays free.</summary>
    protected void CreateEntries(PvPTournamentLeagueInfo? league, TournamentLeaderboardInfo board)
    {
        ClearEntries();
        foreach (var (index, entry) in board.Entries.Index())
            AddEntry(entry?.PlayerID, rowTID => new(rowTID, league, entry!, GetPosition(board, index)));

        // All players are requested at once, so that they are known when their row is scrolled into view.
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }
}
