using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Service;

/// <summary>One guild, as a transaction reads and changes it.</summary>
internal sealed class Guild
{
    private readonly GuildRepository m_book;
    private List<GuildStayRow>? m_members;
    private int m_publicLevel;
    private Ziggurat? m_ziggurat;

    public Guild(GuildRepository book, GuildRow row)
    {
        (m_book, Row) = (book, row);
        Data = SerializerBridge.FromJson<MORVPrivateGuildData>(row.PrivateData)!;
        m_publicLevel = Data.m_progress.m_level;
    }

    public GuildRow Row { get; }

    /// <summary>Shared by the sessions of all its members that are open in this transaction.</summary>
    public MORVPrivateGuildData Data { get; }

    public string ID => Row.GuildID;

    /// <summary>Read when it is first asked for.</summary>
    public Ziggurat Ziggurat => m_ziggurat ??= new(m_book, this);

    public string MemberChatChannel => $"guild-{ID}";
    public string OfficerChatChannel => $"guild-{ID}-officers";

    /// <summary>Longest there, first in the list.</summary>
    public List<GuildStayRow> Members => m_members ??= m_book.Database.Query<GuildStayRow>(
        "SELECT * FROM guild_stays WHERE GuildID = ? AND \"Left\" = 0 ORDER BY Joined, Row", ID);

    public GuildStayRow? Master => Members.Find(member => member.Role == GuildMemberRole.MASTER);

    public bool IsFull => Members.Count >= PublicData.GetMaximumMembers(m_book.Levels);

    /// <summary>The name that stands for its banner; the picture is one of the game's own.</summary>
    public string BannerUrl => BannerUrlOf(Row.BannerTID);

    private MORVPublicGuildData PublicData => new() { m_guildLevel = Data.m_progress.m_level };

    public static string BannerUrlOf(int bannerTID) => $"banners/{tid.ToImageKey(bannerTID)}.png";

    public GuildStayRow? FindMember(string? playerID) => Members.Find(member => member.PlayerID == playerID);

    /// <returns>Whether all may know more of it now than at the last question.</returns>
    public bool TakeNewLevel()
    {
        var isNew = m_publicLevel != Data.m_progress.m_level;
        m_publicLevel = Data.m_progress.m_level;
        return isNew;
    }

    /// <param name="withPrivateData">Only for its members.</param>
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

    /// <summary>An inhabitant has done something for it, by the rules by which a player's rewards reach the guild.</summary>
    public void Help(string playerID, List<SKUAmount> rewards, DateTime now)
    {
        foreach (var reward in rewards)
        {
            if (reward.ID == AccountingHelpers.GUILD_XP_SKU)
            {
                Data.MakeXP(m_book.Levels, reward.Amount).Apply(Data);
            }
            else if (reward.ID == AccountingHelpers.GUILD_ACTIVITY_POINTS_SKU)
            {
                Data.AddContribution(playerID, reward.Amount);
                Data.MakeActivityPoints(m_book.Levels, reward.Amount).Apply(Data);
                Data.MakeChestPoints(reward.Amount).Apply(Data);
            }
        }
        OnHelped(playerID, now);
    }

    /// <summary>Somebody has done something for it. When its chest is full, that one opens it for all.</summary>
    public void OnHelped(string playerID, DateTime now)
    {
        Row.LastActivity = now.ToUnixMS();
        while (m_book.Settings.m_guildChestMeterMax is > 0 and var full && Data.m_guildChestPoints >= full)
        {
            Data.m_guildChestPoints -= full;
            GuildMailer.SendChest(m_book.Transaction, this, playerID);
        }
    }

    /// <summary>What the members do together, beside the guild's own data.</summary>
    public void StoreEvents() => m_ziggurat?.Store();

    /// <summary>As the plain JSON of a platform service.</summary>
    public JObject ToJSON(bool withPublicData, bool withPrivateData)
    {
        var info = Describe(withPrivateData);
        if (!withPublicData)
            info.PublicData = null;
        return (JObject)SerializerBridge.ToToken(info);
    }
}
