using Platform.Guilds;

namespace MORV.Client;

/// <summary>Loads the profiles and guilds that screens request, keeps them up to date while they are used, and then forgets them.</summary>
[StartsWithGame(StartOrder.PublicPlayerInfo)]
public sealed class PublicPlayerInfoManager : Singleton<PublicPlayerInfoManager>
{
    public const int POLL_TIME_SECONDS = 10;
    public const int REQUERY_TIME_SECS = 600;
    public const int EXPUNDGE_TIME_SECS = 300;

    private readonly PublicInfoCache<MORVPublicPlayerData> m_playerDatas = new();
    private readonly PublicInfoCache<GuildInfo> m_guildInfos = new();

    /// <summary>The service is never asked for generated teams. They are only cached to keep the level that a panel sets.</summary>
    private readonly PublicInfoCache<MORVPublicPlayerData> m_generatedTeams = new();

    private ServicePollingItem? m_pollItem;

    /// <summary>Raised after every answer. Callers that received null can ask again then.</summary>
    public event Action? OnPlayerPublicDataUpdate;

    /// <summary>The players whose profile has been loaded, but not their name.</summary>
    private IEnumerable<string> Nameless =>
        m_playerDatas.Values.Where(profile => profile.PlayerInfoProvider is { IsLoaded: false }).Select(profile => profile.PlayerHandleID);

    /// <summary>Returns null until the service has answered. The player's own profile and those of generated teams are available at once.</summary>
    public MORVPublicPlayerData? GetPublicPlayerData(string playerHandleID)
    {
        if (playerHandleID == Session.Identity.PlayerHandleID)
            return MORVPublicPlayerData.Of(Session).InitFromPlayerInfoFromHandleID();
        if (Guid.TryParse(playerHandleID, out _))
            return m_playerDatas.Ask(playerHandleID);

        var generated = m_generatedTeams.Ask(playerHandleID) ?? m_generatedTeams.Store(playerHandleID, new(playerHandleID));
        m_generatedTeams.Expunge();
        return generated.InitFromPlayerInfoFromHandleID();
    }

    /// <inheritdoc cref="GetPublicPlayerData(string)"/>
    [PublicAPI]
    public MORVPublicPlayerData? GetPublicPlayerData(PlayerHandle? user) => user is null ? null : GetPublicPlayerData(user.ID);

    /// <summary>Returns null until the service has answered. The player's own guild is available at once.</summary>
    public GuildInfo? GetGuildInfo(string? guildID) =>
        string.IsNullOrEmpty(guildID) ? null : guildID == Session.Identity.GuildID ? Session.Identity.Guild : m_guildInfos.Ask(guildID);

    /// <summary>Sends the poll with the next tick.</summary>
    public void ForceRequestPlayerPublicData() => m_pollItem?.ForceTrigger();

    /// <summary>Stores a profile that another call has returned.</summary>
    public void CSRUpdatePlayerInfo(MORVPublicPlayerData profile) => Store(profile, loadError: false);

    protected override void OnCreateInstance()
    {
        PlayerDataManager.Instance.OnCachedDataCleared += ForgetPlayers;
        PlayerDataManager.Instance.OnPollsStart += RegisterPoll;
    }

    private void ForgetPlayers()
    {
        m_playerDatas.Clear();
        m_generatedTeams.Clear();
        m_guildInfos.ClearWishes();
    }

    private void RegisterPoll() => PlayerDataManager.Instance.StartPoll(
        m_pollItem = new(POLL_TIME_SECONDS, "GetPublicDataForPlayers", PollRequestComplete, ShouldPollForData)
        {
            RequestDataProvider = CreatePollRequestData,
        });

    private bool ShouldPollForData() =>
        m_playerDatas.HasWishes || m_guildInfos.HasWishes || m_playerDatas.Stale.Any() || m_guildInfos.Stale.Any() || Nameless.Any();

    /// <summary>Outdated guilds are only requested together with new ones.</summary>
    private PlayerPublicDataRequestMessage CreatePollRequestData()
    {
        m_playerDatas.Expunge();
        m_guildInfos.Expunge();
        return new()
        {
            RequestPlayerHandleIDs = [.. m_playerDatas.GetDue().Union(Nameless)],
            RequestGuildIDs = m_guildInfos.HasWishes ? m_guildInfos.GetDue() : null,
        };
    }

    private bool PollRequestComplete(object? request, object? response)
    {
        if (request is not PlayerPublicDataRequestMessage asked || response is not PlayerPublicDataResponseMessage answer)
            return false;

        m_playerDatas.MarkAnswered(asked.RequestPlayerHandleIDs);
        m_guildInfos.MarkAnswered(asked.RequestGuildIDs);
        foreach (var profile in answer.PublicPlayerDatas)
            Store(profile, loadError: false);

        // A failure never replaces known data.
        foreach (var profile in answer.LoadErrorPublicPlayerData.Where(profile => m_playerDatas.Peek(profile.PlayerHandleID) is null))
            Store(profile, loadError: true);
        foreach (var guild in answer.GuildInfos.Where(guild => guild.GuildID.Length > 0))
            m_guildInfos.Store(guild.GuildID, guild);
        OnPlayerPublicDataUpdate?.Invoke();
        return true;
    }

    private void Store(MORVPublicPlayerData profile, bool loadError)
    {
        if (profile.PlayerHandleID.Length == 0)
            return;
        profile.TransferPlayerInfoProvider(m_playerDatas.Peek(profile.PlayerHandleID));
        m_playerDatas.Store(profile.PlayerHandleID, profile.InitFromPlayerInfoFromHandleID(), loadError);
    }
}
