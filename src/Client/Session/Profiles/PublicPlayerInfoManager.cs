using Platform.Guilds;

namespace MORV.Client;

/// <summary>Fetches the profiles and guilds that screens ask for, keeps them fresh while they do, and then forgets them.</summary>
[StartsWithGame(StartOrder.PublicPlayerInfo)]
public sealed class PublicPlayerInfoManager : Singleton<PublicPlayerInfoManager>
{
    public const int POLL_TIME_SECONDS = 10;
    public const int REQUERY_TIME_SECS = 600;
    public const int EXPUNDGE_TIME_SECS = 300;

    private readonly Cache<MORVPublicPlayerData> m_players = new();
    private readonly Cache<GuildInfo> m_guilds = new();

    /// <summary>After every answer: who was given null may ask again.</summary>
    public event Action? OnPlayerPublicDataUpdate;

    /// <summary>Null until the service has answered. The player's own, and those of generated teams, are there at once.</summary>
    public MORVPublicPlayerData? GetPublicPlayerData(string playerHandleID) =>
        playerHandleID == Session.Standing.PlayerHandleID ? MORVPublicPlayerData.Of(Session)
        : Guid.TryParse(playerHandleID, out _) ? m_players.Ask(playerHandleID)
        : new MORVPublicPlayerData(playerHandleID) { m_pvpLeagueID = Session.PvPSaveData.m_leagueTID };

    /// <summary>Null until the service has answered.</summary>
    public GuildInfo? GetGuildInfo(string guildID) => guildID == "" ? null : m_guilds.Ask(guildID);

    protected override void OnCreateInstance()
    {
        PlayerDataManager.Instance.OnCachedDataCleared += m_players.Clear;
        PollingManager.Instance.RegisterPollingItem(
            new ServicePollingItem(POLL_TIME_SECONDS, "GetPublicDataForPlayers", PollRequestComplete, ShouldPollForData)
            {
                RequestDataProvider = CreatePollRequestData,
            });
    }

    private bool ShouldPollForData() => m_players.HasNewWishes || m_guilds.HasNewWishes || m_players.HasStale;

    /// <summary>Guilds that have grown old only ride along with a new one.</summary>
    private PlayerPublicDataRequestMessage CreatePollRequestData() => new()
    {
        RequestPlayerHandleIDs = m_players.TakeDue(),
        RequestGuildIDs = m_guilds.HasNewWishes ? m_guilds.TakeDue() : null,
    };

    private bool PollRequestComplete(object? request, object? response)
    {
        if (response is not PlayerPublicDataResponseMessage answer)
            return false;
        foreach (var profile in answer.PublicPlayerDatas)
            m_players.Store(profile.PlayerHandleID, profile, failed: false);
        foreach (var profile in answer.LoadErrorPublicPlayerData)
            m_players.Store(profile.PlayerHandleID, profile, failed: true);
        foreach (var guild in answer.GuildInfos)
            m_guilds.Store(guild.GuildID, guild, failed: false);
        OnPlayerPublicDataUpdate?.Invoke();
        return true;
    }

    private sealed class Cache<T> where T : class
    {
        private readonly Dictionary<string, Entry> m_entries = [];
        private readonly HashSet<string> m_wishes = [];

        public bool HasNewWishes => m_wishes.Count > 0;
        public bool HasStale => m_entries.Values.Any(IsStale);

        public T? Ask(string id)
        {
            if (m_entries.TryGetValue(id, out var entry))
                return (m_entries[id] = entry with { LastClientRequestedTime = Session.UtcNow }).Value;
            m_wishes.Add(id);
            return null;
        }

        /// <summary>A failure never takes the place of what is known.</summary>
        public void Store(string id, T value, bool failed)
        {
            var known = m_entries.GetValueOrDefault(id);
            if (id != "" && (known is null || !failed))
                m_entries[id] = new(value, Session.UtcNow, known?.LastClientRequestedTime ?? Session.UtcNow, failed);
        }

        /// <summary>Drops what nobody has asked for lately, and names all that is to be fetched.</summary>
        public List<string> TakeDue()
        {
            foreach (var (id, entry) in m_entries)
            {
                if (SecondsSince(entry.LastClientRequestedTime) >= EXPUNDGE_TIME_SECS)
                    m_entries.Remove(id);
            }
            List<string> due = [.. m_wishes.Union(m_entries.Keys.Where(id => IsStale(m_entries[id])))];
            m_wishes.Clear();
            return due;
        }

        public void Clear()
        {
            m_entries.Clear();
            m_wishes.Clear();
        }

        private static bool IsStale(Entry entry) => entry.LoadError || SecondsSince(entry.LastServerQueryTime) >= REQUERY_TIME_SECS;

        private static double SecondsSince(DateTime time) => (Session.UtcNow - time).TotalSeconds;

        private sealed record Entry(T Value, DateTime LastServerQueryTime, DateTime LastClientRequestedTime, bool LoadError);
    }
}
