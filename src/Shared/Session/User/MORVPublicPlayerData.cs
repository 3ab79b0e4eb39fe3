namespace MORV.Shared;

/// <summary>The data of a player that other players can see.</summary>
public sealed class MORVPublicPlayerData(string playerHandleID = "")
{
    public const string OBJECT_NAME = "PublicPlayerData";
    public const int CURRENT_VERSION = 1;

    public int m_vipLevel;

    /// <summary>Zero-based.</summary>
    public int m_playerLevel;

    public int m_pvpLeagueID;
    public int m_combatantLibraryPower;
    public string m_guildID = "";
    public string m_guildBannerURL = "";

    /// <summary>In Unix seconds.</summary>
    public long m_lastJoinGuildTime;

    private readonly string m_playerHandleID = playerHandleID;
    private int m_avatarTID;
    private int m_avatarFrameTID;
    private int m_playerTitleTID;

    public string PlayerHandleID => m_playerHandleID;
    public int PlayerLevelDisplay => m_playerLevel + 1;
    public int VIPLevelDisplay => m_vipLevel;
    public DateTime LastJoinGuildTime => TimeHelpers.DateTimeForUnixSeconds(m_lastJoinGuildTime);

    public int VIPLevel { get => m_vipLevel; set => Set(ref m_vipLevel, value); }
    public int PlayerLevel { get => m_playerLevel; set => Set(ref m_playerLevel, value); }
    public int PVPLeagueTID { get => m_pvpLeagueID; set => Set(ref m_pvpLeagueID, value); }
    public int CombatantLibraryPower { get => m_combatantLibraryPower; set => Set(ref m_combatantLibraryPower, value); }
    public string GuildID { get => m_guildID; set => Set(ref m_guildID, value); }
    public string GuildBannerURL { get => m_guildBannerURL; set => Set(ref m_guildBannerURL, value); }

    // These can be replaced, but not removed: setting 0 keeps the current value.
    public int AvatarTID { get => m_avatarTID; set => Set(ref m_avatarTID, value != 0 ? value : m_avatarTID); }
    public int AvatarFrameTID { get => m_avatarFrameTID; set => Set(ref m_avatarFrameTID, value != 0 ? value : m_avatarFrameTID); }
    public int PlayerTitleTID { get => m_playerTitleTID; set => Set(ref m_playerTitleTID, value != 0 ? value : m_playerTitleTID); }

    /// <summary>Creates the current data of the session's own player.</summary>
    public static MORVPublicPlayerData Of(GameSession session) => new(session.Identity.PlayerHandleID)
    {
        m_playerLevel = session.UserSaveData.PlayerProgression.Level,
        m_vipLevel = session.UserSaveData.VipProgression.Level,
        m_pvpLeagueID = session.PvPSaveData.LeagueTID,
        m_combatantLibraryPower = session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false })
            .Sum(hero => hero.CalculatePowerRating(session, session.ItemSaveDatas).Power),
        m_guildID = session.Identity.GuildID,
        m_guildBannerURL = session.Identity.Guild?.BannerImageUrl ?? "",
        m_lastJoinGuildTime = session.Identity.LastJoinGuildTime,
        AvatarTID = session.AvatarCustomizationOptionTID,
        AvatarFrameTID = session.AvatarFrameCustomizationOptionTID,
        PlayerTitleTID = session.PlayerTitleCustomizationOptionTID,
    };

    /// <summary>Called after loading. Does nothing, because missing values already have their defaults.</summary>
    [PublicAPI]
    public void EnsureValid()
    {
    }

    /// <summary>Called after changes. Does nothing, because screens read the current values when they are drawn.</summary>
    public void SetModified()
    {
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetModified();
    }
}
