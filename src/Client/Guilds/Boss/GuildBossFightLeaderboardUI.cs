using static MORV.Shared.GuildBossFightPlayerSaveData;

namespace MORV.Client;

/// <summary>The leaderboard of the members who have done the most damage to the guild boss this week.</summary>
public sealed class GuildBossFightLeaderboardUI : Component
{
    [FromLayout] private readonly Label m_guildName = null!;
    [FromLayout] private readonly GuildBannerIconEntry m_guildBanner = null!;
    [FromLayout] private readonly CountdownTimer? m_resetTimer;
    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout] private readonly SceneObject? m_emptyNote;

    private readonly List<GuildLeaderboardItemCullNodeData> m_entries = [];

    [FromLayout, TemplateIDField] private readonly int m_normalEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_localPlayerEntryTID;

    private int m_encounterTID;
    private CollectedGuildBossFightData? m_data;

    public int NormalEntryTID => m_normalEntryTID;
    public int LocalPlayerEntryTID => m_localPlayerEntryTID;

    /// <param name="data">If null, nothing is known and the list is empty.</param>
    public static GuildBossFightLeaderboardUI? OpenUI(int encounterTID, CollectedGuildBossFightData? data)
    {
        var screen = UIManager.OpenTracked<GuildBossFightLeaderboardUI>(MORVUISettings.Instance.GuildBossLeaderboardUITID);
        screen?.Initialize(encounterTID, data);
        return screen;
    }

    public void Initialize(int encounterTID, CollectedGuildBossFightData? data)
    {
        m_encounterTID = encounterTID;
        m_data = data;
        if (MORVGuildManager.Instance.LocalGuildInfo is { } guild)
        {
            m_guildName.SetText("GUILD_GUILD_NAME", MadlibBlock.With("GUILD_NAME", MORVGuildManager.NameOf(guild)));
            m_guildBanner.ApplyFromLocal();
        }
        if (data is not null)
            m_resetTimer?.SetEndTime(TimeHelpers.DateTimeForUnixSeconds(data.ScheduledEndTime));
        RecreateEntries();
    }

    /// <returns>0 if the entry has no player.</returns>
    public int SelectEntryTID(KeyValuePair<string, GuildBossFightScore> entry) =>
        entry.Key.Length == 0 ? tid.NULL
        : entry.Key == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID
        : m_normalEntryTID;

    /// <returns>Null if there is no row for the entry.</returns>
    public GameObjectPool? SelectEntryPool(KeyValuePair<string, GuildBossFightScore> entry) =>
        SelectEntryTID(entry) is not tid.NULL and var rowTID ? GameObjectPool.GetOrCreatePool(rowTID) : null;

    /// <summary>Lists the members who have damaged the boss, best first.</summary>
    public void CreateEntries()
    {
        var scores = (m_data?.PlayerData ?? [])
            .Select(player => KeyValuePair.Create(player.PlayerID, player.EncounterScores.GetValueOrDefault(m_encounterTID)!))
            .Where(entry => entry.Value is { CurrentScore: not 0 }).OrderByDescending(entry => entry.Value.CurrentScore);
        foreach (var (index, entry) in scores.Index())
        {
            if (SelectEntryPool(entry) is null)
                continue;
            var node = new GuildLeaderboardItemCullNodeData(SelectEntryTID(entry), entry.Key, entry.Value, index);
            m_entries.Add(node);
            m_entryCullToRect.AddCullNode(node);
            PublicPlayerInfoManager.Instance.GetPublicPlayerData(entry.Key);
        }

        m_emptyNote?.IsActive = m_entries.Count == 0;

        // Request all players at once, so that their data is there when a row is scrolled into view.
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    public void ClearEntries()
    {
        m_entries.Clear();
        m_entryCullToRect.Clear();
    }

    public void RecreateEntries()
    {
        ClearEntries();
        CreateEntries();
    }

    [FromLayout]
    public void OnInfoButtonClicked() => PvPLeaguesUI.OpenUI();

    protected override void OnDeactivated() => ClearEntries();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>One member's row on the leaderboard.</summary>
public sealed class GuildLeaderboardItemCullNodeData(int rowTID, string playerID, GuildBossFightScore score, int index)
    : PoolCullNodeData<LeaderboardEntry>(rowTID)
{
    public string PlayerID => playerID;
    public GuildBossFightScore Score => score;
    public int Index => index;

    public override bool Contains(object thing) => thing == score;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(playerID, score.CurrentScore, score.Team, index);
    }
}
