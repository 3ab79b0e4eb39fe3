using Platform.Guilds;
using SQLite;

namespace MORV.Service;

/// <summary>One guild. Times are milliseconds since 1970.</summary>
[Table("guilds")]
internal sealed class GuildRow
{
    [PrimaryKey]
    public string GuildID { get; set; } = "";

    public string Name { get; set; } = "";

    /// <inheritdoc cref="HandleRow.NameKey"/>
    [Unique]
    public string NameKey { get => Handles.KeyOf(Name); set { } }

    public string Description { get; set; } = "";

    /// <summary>One of <see cref="GuildSettings.m_bannerImages"/>.</summary>
    public int BannerTID { get; set; }

    /// <summary>The message of the day.</summary>
    public string MotD { get; set; } = "";

    public GuildRecruitmentStatus Recruiting { get; set; }

    /// <summary>The chores of all weeks that are over.</summary>
    public int Score { get; set; }

    public long Founded { get; set; }
    public long LastActivity { get; set; }

    /// <summary>How often what all may know of it has changed.</summary>
    public int PublicVersion { get; set; }

    public int PrivateVersion { get; set; }

    /// <summary>A <see cref="MORVPrivateGuildData"/>.</summary>
    public string PrivateData { get; set; } = "{}";
}

/// <summary>The time that a player or an inhabitant spends in a guild. Times are milliseconds since 1970.</summary>
[Table("guild_stays")]
internal sealed class GuildStayRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string GuildID { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    public GuildMemberRole Role { get; set; }
    public long Joined { get; set; }

    /// <summary>0: they are still there.</summary>
    public long Left { get; set; }

    /// <summary>The gold that they have given to the guild.</summary>
    public int Donated { get; set; }
}

/// <summary>Somebody wants to join a guild, or a guild wants to have them.</summary>
[Table("guild_requests")]
internal sealed class GuildRequestRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string GuildID { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>The guild has asked the player, and not the player the guild.</summary>
    public bool IsInvitation { get; set; }

    /// <summary>Milliseconds since 1970.</summary>
    public long Since { get; set; }
}
