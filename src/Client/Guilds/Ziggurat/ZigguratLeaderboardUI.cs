using Platform.Guilds;

namespace MORV.Client;

/// <summary>The leaderboard of the members who have done the most damage to the last enemy of the ziggurat.</summary>
public sealed class ZigguratLeaderboardUI : Component
{
    [FromLayout] private readonly Label m_groupNameText = null!;
    [FromLayout] private readonly GuildBannerIconEntry? m_groupIcon;
    [FromLayout] private readonly CullToRect m_entryCullToRect = null!;
    [FromLayout] private readonly SceneObject? m_empty;
    [FromLayout, TemplateIDField] private readonly int m_normalEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_localPlayerEntryTID;

    private readonly List<ZigguratLeaderboardCullNodeData> m_entries = [];
    private readonly List<ZigguratActivityPlayerSaveData> m_playerSaveDataWorkList = [], m_workList = [];

    private CollectedZigguratActivityData? m_activityData;

    public static ZigguratLeaderboardUI? OpenUI() =>
        UIManager.OpenTracked<ZigguratLeaderboardUI>(MORVUISettings.Instance.ZigguratLeaderboardUITID);

    public void RefreshActivityData()
    {
        m_activityData = MORVGuildManager.Instance.ZigguratActivityData;
        RecreateLeaderboardEntries();
    }

    public void RefreshGuildInfo(GuildInfo? guildInfo)
    {
        if (guildInfo is null)
            return;
        m_groupNameText.SetText(new("GUILD_NAME"), MadlibBlock.With("NAME", MORVGuildManager.NameOf(guildInfo)));
        m_groupIcon?.ApplyFromLocal();
    }

    public void OnLocalGuildUpdated() => RefreshGuildInfo(GuildManager.Instance.LocalGuildInfo);

    public void RecreateLeaderboardEntries()
    {
        DestroyLeaderboardEntries();
        CreateLeaderboardEntries();
        m_empty?.IsActive = m_entries.Count == 0;
    }

    public void DestroyLeaderboardEntries()
    {
        m_entries.Clear();
        m_entryCullToRect.Clear();
    }

    public void CreateLeaderboardEntries()
    {
        ZigguratHelper.GetGuildMembersInHighestDamageOrder(Session, m_playerSaveDataWorkList, m_workList);
        foreach (var (index, member) in m_workList.Index())
        {
            var record = member.GetEncounterData(m_activityData?.Stage3Encounter?.m_encounterGUID)!;
            var rowTID = member.PlayerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID : m_normalEntryTID;
            var node = new ZigguratLeaderboardCullNodeData(rowTID, member.PlayerID, record.m_totalDamageDone, record.m_team, index);
            m_entries.Add(node);
            m_entryCullToRect.AddCullNode(node);
            PublicPlayerInfoManager.Instance.GetPublicPlayerData(member.PlayerID);
        }
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    [FromLayout]
    public void CloseUI() => UIManager.CloseUI(this);

    protected override void OnActivated()
    {
        Listen(typeof(GuildManager), nameof(GuildManager.OnLocalGuildUpdated), OnLocalGuildUpdated);
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnZigguratActivityUpdated), RefreshActivityData);
        RefreshActivityData();
        OnLocalGuildUpdated();
    }

    protected override void OnDeactivated()
    {
        DestroyLeaderboardEntries();
        m_playerSaveDataWorkList.Clear();
        m_workList.Clear();
    }
}

/// <summary>One member's row on the ziggurat's leaderboard.</summary>
/// <param name="team">The heroes with whom they fought.</param>
/// <param name="index">The place, counted from 0.</param>
public sealed class ZigguratLeaderboardCullNodeData(int rowTID, string playerID, long score, CombatTeam? team, int index)
    : PoolCullNodeData<LeaderboardEntry>(rowTID)
{
    public string PlayerID => playerID;
    public long Score => score;
    public CombatTeam? Team => team;
    public int Index => index;

    public override bool Contains(object thing) => thing is string id && id == PlayerID;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(PlayerID, Score, Team, Index);
    }
}
