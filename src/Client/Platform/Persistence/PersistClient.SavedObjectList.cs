using Newtonsoft.Json;

namespace Platform.Persistence;

public sealed partial class PersistClient
{
    /// <summary>The index of the objects on this device, with the profile that they belong to.</summary>
    private sealed class SavedObjectList
    {
        /// <summary>When each object last couldn't be sent, by full id, in UTC ticks.</summary>
        private readonly Dictionary<string, long> m_offlineUpdateTimes = [];

        /// <summary>The objects' full ids, in the order in which they were first stored.</summary>
        public List<string> StoredObjectIDs { get; init; } = [];

        public string? PID { get; init; }

        /// <summary>Whether there are changes that haven't been written to the file.</summary>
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
