using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Service;

/// <summary>A guild, as it is read and changed within one transaction.</summary>
internal sealed class Guild
{
    private readonly GuildRepository m_repository;
    private List<GuildStayRow>? m_members;
    private int m_publicLevel;
    private Ziggurat? m_ziggurat;

    public Guild(GuildRepository repository, GuildRow row)
    {
        m_repository = repository;
        Row = row;
        Data = SerializerBridge.FromJson<MORVPrivateGuildData>(row.PrivateData)!;
        m_publicLevel = Data.Progress.m_level;
    }

    public GuildRow Row { get; }

    /// <summary>Shared by the sessions of all its members that are open in this transaction.</summary>
    public MORVPrivateGuildData Data { get; }

    public string ID => Row.GuildID;

    /// <summary>Loaded on first use.</summary>
    public Ziggurat Ziggurat => m_ziggurat ??= new(m_repository, this);

    public string MemberChatChannel => $"guild-{ID}";
    public string OfficerChatChannel => $"guild-{ID}-officers";

    /// <summary>Those who joined first come first.</summary>
    public List<GuildStayRow> Members => m_members ??= m_repository.Database.Query<GuildStayRow>(
        "SELECT * FROM guild_stays WHERE GuildID = ? AND \"Left\" = 0 ORDER BY Joined, Row", ID);

    /// <summary>If there are several, the one who joined first.</summary>
    public GuildStayRow? Master => Members.Find(member => member.Role == GuildMemberRole.MASTER);

    public bool IsFull => Members.Count >= PublicData.GetMaximumMembers(m_repository.Levels);

    /// <summary>Identifies the banner. It isn't a real address, because the pictures are part of the game.</summary>
    public string BannerUrl => BannerUrlOf(Row.BannerTID);

    private MORVPublicGuildData PublicData => new() { m_guildLevel = Data.Progress.m_level };

    public static string BannerUrlOf(int bannerTID) => $"banners/{tid.ToImageKey(bannerTID)}.png";

    public int CountOf(GuildMemberRole role) => Members.Count(member => member.Role == role);

    public GuildStayRow? FindMember(string? playerID) => Members.Find(member => member.PlayerID == playerID);

    /// <returns>Whether the level has changed since the last call. Unlike the other data, everybody can see it.</returns>
    public bool TakeNewLevel()
    {
        var isNew = m_publicLevel != Data.Progress.m_level;
        m_publicLevel = Data.Progress.m_level;
        return isNew;
    }

    /// <param name="withPrivateData">Whether to include data that only members may see.</param>
    public GuildInfo Describe(bool withPrivateData)
    {
        var info = new GuildInfo
        {
            GuildID = ID,
            Name = Row.Name,
            Description = Row.Description,
            BannerImageUrl = BannerUrl,
            MotD = Row.MotD,
            Recruiting = Row.Recruiting,
            MemberCount = Members.Count,
            Score = Row.Score,
            LastActivityTime = Row.LastActivity,
            Locale = "en",
            PublicDataVersion = Row.PublicVersion,
        };
        info.SerializePublicData(PublicData);
        if (!withPrivateData)
            return info;

        info.MemberChatChannel = MemberChatChannel;
        info.OfficerChatChannel = OfficerChatChannel;
        info.PrivateDataVersion = Row.PrivateVersion;
        info.SerializePrivateData(Data);
        return info;
    }

    /// <summary>Adds what an inhabitant has done for the guild, by the same rules as for a player's rewards.</summary>
    public void Help(string playerID, List<SKUAmount> rewards, DateTime now)
    {
        foreach (var reward in rewards)
        {
            if (reward.ID == AccountingHelpers.GUILD_XP_SKU)
            {
                Data.MakeXP(m_repository.Levels, reward.Amount).Apply(Data);
            }
            else if (reward.ID == AccountingHelpers.GUILD_ACTIVITY_POINTS_SKU)
            {
                Data.AddContribution(playerID, reward.Amount);
                Data.MakeActivityPoints(m_repository.Levels, reward.Amount).Apply(Data);
                Data.MakeChestPoints(reward.Amount).Apply(Data);
            }
        }
        OnHelped(playerID, now);
    }

    /// <summary>Called when a member has done something for the guild. If its chest is full, all members get a gift from that member.</summary>
    public void OnHelped(string playerID, DateTime now)
    {
        Row.LastActivity = now.ToUnixMS();
        while (m_repository.Settings.GuildChestMeterMax is > 0 and var full && Data.GuildChestPoints >= full)
        {
            Data.m_guildChestPoints -= full;
            GuildMailer.SendChest(m_repository.Transaction, this, playerID);
        }
    }

    /// <summary>Saves joint events of the members, which aren't part of the guild's own data.</summary>
    public void StoreEvents() => m_ziggurat?.Store();

    /// <summary>Returns the guild as plain JSON, for the platform's services.</summary>
    public JObject ToJSON(bool withPublicData, bool withPrivateData)
    {
        var info = Describe(withPrivateData);
        if (!withPublicData)
            info.PublicData = null;
        return (JObject)SerializerBridge.ToToken(info);
    }
}
