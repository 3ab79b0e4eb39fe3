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

    /// <summary>One of <see cref="GuildSettings.GuildBannerImages"/>.</summary>
    public int BannerTID { get; set; }

    /// <summary>The message of the day.</summary>
    public string MotD { get; set; } = "";

    public GuildRecruitmentStatus Recruiting { get; set; }

    /// <summary>The activity points from all past weeks.</summary>
    public int Score { get; set; }

    public long Founded { get; set; }
    public long LastActivity { get; set; }

    /// <summary>Incremented with each change of the data that everybody can see.</summary>
    public int PublicVersion { get; set; }

    public int PrivateVersion { get; set; }

    /// <summary>A <see cref="MORVPrivateGuildData"/> as JSON.</summary>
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

    /// <summary>0 while they are still a member.</summary>
    public long Left { get; set; }

    /// <summary>How much gold they have donated to the guild.</summary>
    public int Donated { get; set; }
}

/// <summary>A player's request to join a guild, or a guild's invitation to a player.</summary>
[Table("guild_requests")]
internal sealed class GuildRequestRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string GuildID { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>Whether the guild has invited the player; otherwise the player has asked to join.</summary>
    public bool IsInvitation { get; set; }

    /// <summary>Milliseconds since 1970.</summary>
    public long Since { get; set; }
}
