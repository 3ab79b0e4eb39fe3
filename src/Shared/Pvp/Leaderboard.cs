using System.Text;

namespace MORV.Shared;

/// <summary>The players who compete with each other in a league for one season, as ranked by the service.</summary>
public sealed class Leaderboard
{
    private const string SEPARATOR = "<===================================================================>\n";

    public string m_id = "";
    public int m_leagueTID;

    public int m_reservedSlots;

    /// <summary>In Unix seconds.</summary>
    public long m_createTime;

    /// <summary>In descending order of scores.</summary>
    public List<Entry> m_entries = [];

    public string ID => m_id;
    public int LeagueTID => m_leagueTID;
    public IReadOnlyList<Entry> Entries => m_entries;
    [PublicAPI] public int EntryCount => m_entries.Count;

    /// <summary>Sorts by descending score. If two scores are equal, the one that was reached later comes first. Null comes last.</summary>
    public static int CompareEntries(Entry? lhs, Entry? rhs) => (lhs, rhs) switch
    {
        (null, null) => 0,
        (null, _) => 1,
        (_, null) => -1,
        _ when lhs.Score != rhs.Score => rhs.Score.CompareTo(lhs.Score),
        _ => rhs.LastScoreChangeTime.CompareTo(lhs.LastScoreChangeTime),
    };

    [PublicAPI]
    public TimeSpan GetAge(DateTime utcNow) => utcNow - TimeHelpers.DateTimeForUnixSeconds(m_createTime);

    /// <summary>For the console.</summary>
    /// <param name="localPlayerID">The player to mark in the list.</param>
    public string ToConsoleString(string localPlayerID)
    {
        var text = new StringBuilder($"ID: {m_id}\n");
        if (m_entries.Count == 0)
            return text.ToString();

        text.Append(SEPARATOR).Append($"{"",-5}{"Position",-20}{"PlayerID",-88}{"Score",-20}{"IsGhost",-15}\n").Append(SEPARATOR);
        foreach (var (index, entry) in m_entries.Index())
        {
            if (entry is not null)
            {
                var name = entry.PlayerID == localPlayerID ? $"[*]{entry.PlayerID}" : entry.PlayerID;
                text.Append($"{"",-5}{index + 1,-20}\t{name,-40}\t{entry.Score,-20}{entry.IsGhost,-20}\n");
            }
        }
        return text.ToString();
    }

    public sealed class Entry
    {
        public string m_playerID = "";
        public long m_score;

        /// <summary>Whether the player is simulated by the service.</summary>
        public bool m_isGhost;

        /// <summary>In Unix seconds.</summary>
        public long m_lastScoreChangeTime;

        public string PlayerID => m_playerID;
        public long Score => m_score;
        public bool IsGhost => m_isGhost;
        public long LastScoreChangeTime => m_lastScoreChangeTime;
    }
}
