using System.Text;
using Newtonsoft.Json;
using SQLite;

namespace MORV.Service;

/// <summary>One player's containers, in memory and in the store. Used within a transaction only.</summary>
internal sealed class PlayerState
{
    private readonly SaveStore m_store;
    private readonly string m_profile;

    /// <summary>The containers as they are on the disk, by name.</summary>
    private readonly Dictionary<string, string> m_stored;

    private readonly StringBuilder m_text = new();

    private List<VersionedSaveData>? m_containers;
    private PlayerRow m_row;

    public PlayerState(SaveStore store, string profile)
    {
        (m_store, m_profile) = (store, profile);
        var rows = store.Read(database => database.Query<ContainerRow>("SELECT * FROM containers WHERE Profile = ?", profile));
        rows.ForEach(row => row.Check());
        m_stored = rows.ToDictionary(row => row.Name, row => row.Json);
        m_row = store.Read(database => database.Find<PlayerRow>(profile)) ?? new() { Profile = profile };
    }

    /// <summary>How many calls have drawn random numbers: with the service's seed it gives the next call its own.</summary>
    public int RandomizedCallCount => m_row.LuckyCalls;

    public IReadOnlyList<string> Segments => m_row.Segments.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The player has been set up.</summary>
    public bool Exists => m_stored.Count > 0;

    /// <summary>Gives the containers to the session of a call. Unless that is stored, the next one gets them as on the disk.</summary>
    public void LoadInto(GameSession session)
    {
        (var containers, m_containers) = (m_containers, null);
        if (containers is null)
            session.LoadSaveDatas([.. m_stored.Select(Read)]);
        else
            session.ResumeWith(containers);
    }

    /// <summary>Writes what has changed. Only a container that the session has handed out can have.</summary>
    /// <param name="checksUntouched">Compares the others too, and fails if one of them has changed all the same.</param>
    public void Store(SQLiteConnection database, GameSession session, bool checksUntouched)
    {
        var (touched, untouched) = session.SplitSaveDatasByTouch();
        if (checksUntouched && Changed(untouched).FirstOrDefault() is { Name: { } sneaked })
            throw new InvalidOperationException($"{sneaked} was changed through a reference that had been kept from an earlier call.");

        List<VersionedSaveData> containers = [.. untouched, .. touched];
        var changed = Changed(touched).ToList();
        var removed = m_stored.Keys.Except(containers.Select(container => container.PersistObjectName)).ToList();
        var row = m_row with
        {
            LuckyCalls = RandomizedCallCount + (session.RNG.UseCount > 0 ? 1 : 0),
            Segments = string.Join('\n', session.Identity.Segments),
        };

        foreach (var (name, json) in changed)
        {
            var written = new ContainerRow { Profile = m_profile, Name = name };
            written.Write(json);
            database.InsertOrReplace(written);
        }
        foreach (var name in removed)
            database.Execute("DELETE FROM containers WHERE Profile = ? AND Name = ?", m_profile, name);
        if (row != m_row)
            database.InsertOrReplace(row);
        m_store.AfterCommit(() =>
        {
            changed.ForEach(entry => m_stored[entry.Name] = entry.Json);
            removed.ForEach(name => m_stored.Remove(name));
            (m_row, m_containers) = (row, containers);
        });
    }

    /// <summary>The text is as it was written: what can't be read of it, this game has forgotten.</summary>
    /// <returns>Null: a container of a kind that has been given up.</returns>
    private static VersionedSaveData? Read(KeyValuePair<string, string> stored)
    {
        try
        {
            return SerializerBridge.FromJson<VersionedSaveData>(stored.Value);
        }
        catch (JsonException fault)
        {
            throw new SaveFaultException(SaveFault.NotUnderstood, $"{stored.Key} can't be read: {fault.Message}", fault);
        }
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
