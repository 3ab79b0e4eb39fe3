using System.Text;
using Newtonsoft.Json;
using SQLite;

namespace MORV.Service;

/// <summary>A player's containers, in memory and in the store. Only for use within a transaction.</summary>
internal sealed class PlayerState
{
    private readonly SaveStore m_store;
    private readonly string m_profile;

    /// <summary>The containers as stored on the disk, by name.</summary>
    private readonly Dictionary<string, string> m_stored;

    private readonly StringBuilder m_text = new();

    private List<VersionedSaveData>? m_containers;
    private PlayerRow m_row;

    public PlayerState(SaveStore store, string profile)
    {
        m_store = store;
        m_profile = profile;
        var rows = store.Read(database => database.Query<ContainerRow>("SELECT * FROM containers WHERE Profile = ?", profile));
        rows.ForEach(row => row.Check());
        m_stored = rows.ToDictionary(row => row.Name, row => row.Json);
        m_row = store.Read(database => database.Find<PlayerRow>(profile)) ?? new() { Profile = profile };
    }

    /// <summary>How many calls have used random numbers. With the service's seed, this decides the random numbers of the next call.</summary>
    public int RandomizedCallCount => m_row.LuckyCalls;

    public IReadOnlyList<string> Segments => m_row.Segments.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether the player has been set up.</summary>
    public bool Exists => m_stored.Count > 0;

    /// <summary>Hands the containers to the session of a call. If the session isn't stored, the next one gets them as they are on the disk.</summary>
    public void LoadInto(GameSession session)
    {
        var containers = m_containers;
        m_containers = null;
        if (containers is null)
            session.LoadSaveDatas([.. m_stored.Select(Read)]);
        else
            session.ResumeWith(containers);
    }

    /// <summary>Stores what has changed. Only containers that the session has given out can have changed.</summary>
    /// <param name="checksUntouched">Whether to compare the others too, and throw if one of them has changed.</param>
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
            m_row = row;
            m_containers = containers;
        });
    }

    /// <summary>The text has been checked for damage, so if it can't be read, this version of the game no longer supports it.</summary>
    /// <returns>Null for a kind of container that no longer exists.</returns>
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

    // PERF: a full inventory is half a megabyte of text. Creating a string from it for each call would keep the garbage collector busy.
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

        /// <summary>One per line.</summary>
        public string Segments { get; set; } = "";
    }
}
