namespace Platform.Guilds;

/// <summary>Changes a guild's banner, description and other settings. Empty values leave them unchanged.</summary>
public sealed record EditGuildRequest
{
    public string GuildID { get; init; } = "";

    /// <summary>Ignored by the service, which uses the logged-in player.</summary>
    public string PlayerID { get; init; } = "";

    /// <summary>The key of one of the available banners.</summary>
    public string Banner { get; init; } = "";
    public string Description { get; init; } = "";
    public GuildRecruitmentStatus? Recruiting { get; init; }
    public string MotD { get; init; } = "";

    /// <summary>Never read: the service determines the guild's data itself.</summary>
    public object? GameParams { get; init; }
}

/// <summary>For developers: changes any guild.</summary>
/// <param name="UpdatedProperties">New values, by their property names in <see cref="GuildInfo"/>'s JSON.</param>
public sealed record EditGuildInternalRequest(string GuildID, Dictionary<string, string> UpdatedProperties) : NotifyingGuildRequest;
