using Newtonsoft.Json;

namespace Platform.Persistence;

public sealed partial class PersistClient
{
    /// <summary>The index of what the device keeps, and whose it is.</summary>
    private sealed class SavedObjectList
    {
        /// <summary>By full id: when it last couldn't be sent, in ticks of UTC.</summary>
        private readonly Dictionary<string, long> m_offlineUpdateTimes = [];

        /// <summary>Full ids, in the order in which they were first stored.</summary>
        public List<string> StoredObjectIDs { get; init; } = [];

        public string? PID { get; init; }

        /// <summary>Its file is behind.</summary>
        [JsonIgnore]
        public bool Dirty { get; set; }

        public void Add(string fullID)
        {
            if (StoredObjectIDs.Contains(fullID))
                return;
            StoredObjectIDs.Add(fullID);
            Dirty = true;
        }

        public void Remove(string fullID)
        {
            Dirty |= StoredObjectIDs.Remove(fullID);
            RemoveOfflineUpdateTime(fullID);
        }

        public DateTime? GetOfflineUpdateTime(string fullID) => m_offlineUpdateTimes.TryGetValue(fullID, out var ticks)
            ? new DateTime(Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc)
            : null;

        public void SetOfflineUpdateTime(string fullID, DateTime time)
        {
            Dirty |= GetOfflineUpdateTime(fullID) != time;
            m_offlineUpdateTimes[fullID] = time.Ticks;
        }

        public void RemoveOfflineUpdateTime(string fullID) => Dirty |= m_offlineUpdateTimes.Remove(fullID);
    }
}
