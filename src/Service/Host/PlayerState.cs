using System.Text;
using SQLite;

namespace MORV.Service;

/// <summary>One player's containers and last answers, in memory and in the store. Used under its <see cref="Lock"/>.</summary>
internal sealed class PlayerState
{
    /// <summary>The client has one call under way at a time; the rest is for requests that arrive very late.</summary>
    private const int ANSWERS_KEPT = 16;

    private readonly Store m_store;
    private readonly string m_profile;

    /// <summary>The containers as they are on the disk, by name.</summary>
    private readonly Dictionary<string, string> m_stored;

    private readonly StringBuilder m_text = new();

    private List<VersionedSaveData>? m_containers;
    private PlayerRow m_row;

    public PlayerState(Store store, string profile)
    {
        (m_store, m_profile) = (store, profile);
        m_stored = store.Read(database => database.Query<ContainerRow>("SELECT * FROM containers WHERE Profile = ?", profile))
            .ToDictionary(row => row.Name, row => row.Json);
        m_row = store.Read(database => database.Find<PlayerRow>(profile)) ?? new() { Profile = profile };
        LastRequestID = store.Read(
            database => database.ExecuteScalar<int>("SELECT IFNULL(MAX(RequestID), 0) FROM answers WHERE Profile = ?", profile));
    }

    public Lock Lock { get; } = new();

    /// <summary>The highest number that has changed anything since the player data was last loaded.</summary>
    public int LastRequestID { get; private set; }

    /// <summary>How many calls have drawn random numbers: with the service's seed it gives the next call its own.</summary>
    public int LuckyCalls => m_row.LuckyCalls;

    public IReadOnlyList<string> Segments => m_row.Segments.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The player has been set up.</summary>
    public bool Exists => m_stored.Count > 0;

    /// <summary>Hands the containers to a call. Unless that ends in <see cref="Commit"/>, the next one gets them as stored.</summary>
    public List<VersionedSaveData> TakeContainers()
    {
        var containers = m_containers ?? [.. m_stored.Values.Select(json => SerializerBridge.FromJson<VersionedSaveData>(json)!)];
        m_containers = null;
        return containers;
    }

    public AnswerRow? FindAnswer(int requestID) => m_store.Read(database =>
        database.FindWithQuery<AnswerRow>("SELECT * FROM answers WHERE Profile = ? AND RequestID = ?", m_profile, requestID));

    /// <summary>Writes what has changed together with the answer. A call that changed nothing can simply be run again.</summary>
    /// <param name="answer">Null: the request had no number.</param>
    /// <param name="restartsNumbers">The client counts its requests from 1 again.</param>
    public void Commit(GameSession session, AnswerRow? answer, bool restartsNumbers)
    {
        var containers = session.AllSaveDatas;
        var row = m_row with
        {
            LuckyCalls = LuckyCalls + (session.RNG.UseCount > 0 ? 1 : 0),
            Segments = string.Join('\n', session.Standing.Segments),
        };
        var changed = Changed(containers).ToList();
        var removed = m_stored.Keys.Except(containers.Select(container => container.PersistObjectName)).ToList();
        if (changed.Count > 0 || removed.Count > 0 || row != m_row || restartsNumbers)
        {
            m_store.Write(database =>
            {
                foreach (var (name, json) in changed)
                    database.InsertOrReplace(new ContainerRow { Profile = m_profile, Name = name, Json = json });
                foreach (var name in removed)
                    database.Execute("DELETE FROM containers WHERE Profile = ? AND Name = ?", m_profile, name);
                if (row != m_row)
                    database.InsertOrReplace(row);
                if (restartsNumbers)
                    database.Execute("DELETE FROM answers WHERE Profile = ?", m_profile);
                else if (answer is not null)
                    Keep(database, answer);
            });
            changed.ForEach(entry => m_stored[entry.Name] = entry.Json);
            removed.ForEach(name => m_stored.Remove(name));
            m_row = row;
            LastRequestID = restartsNumbers ? 0 : answer?.RequestID ?? LastRequestID;
        }
        m_containers = [.. containers];
    }

    // PERF: a full inventory is half a megabyte of text. Made into a string at each call, it keeps the collector busy.
    private IEnumerable<(string Name, string Json)> Changed(IEnumerable<VersionedSaveData> containers)
    {
        foreach (var container in containers)
        {
            SerializerBridge.AppendJson(m_text.Clear(), container);
            if (!m_text.Equals(m_stored.GetValueOrDefault(container.PersistObjectName).AsSpan()))
                yield return (container.PersistObjectName, m_text.ToString());
        }
    }

    private void Keep(SQLiteConnection database, AnswerRow answer)
    {
        database.Insert(answer);
        database.Execute("DELETE FROM answers WHERE Profile = ? AND RequestID <= ?", m_profile, answer.RequestID - ANSWERS_KEPT);
    }

    [Table("containers")]
    private sealed class ContainerRow
    {
        [Indexed("container", 0, Unique = true)]
        public string Profile { get; set; } = "";

        [Indexed("container", 1, Unique = true)]
        public string Name { get; set; } = "";

        public string Json { get; set; } = "";
    }

    [Table("players")]
    private sealed record PlayerRow
    {
        [PrimaryKey]
        public string Profile { get; set; } = "";

        public int LuckyCalls { get; set; }

        /// <summary>One a line.</summary>
        public string Segments { get; set; } = "";
    }
}

/// <summary>What a numbered request was told.</summary>
[Table("answers")]
internal sealed class AnswerRow
{
    public string Profile { get; set; } = "";
    public int RequestID { get; set; }

    /// <summary>Api and call.</summary>
    public string Route { get; set; } = "";

    public string Json { get; set; } = "";
}
