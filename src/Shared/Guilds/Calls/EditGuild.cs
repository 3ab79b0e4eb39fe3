namespace Platform.Guilds;

/// <summary>Changes what a guild shows of itself. What is empty stays as it is.</summary>
public sealed record EditGuildRequest
{
    public string GuildID { get; init; } = "";

    /// <summary>As the game tells it. The service goes by the login.</summary>
    public string PlayerID { get; init; } = "";

    /// <summary>The key of one of the banners on offer.</summary>
    public string Banner { get; init; } = "";
    public string Description { get; init; } = "";
    public GuildRecruitmentStatus? Recruiting { get; init; }
    public string MotD { get; init; } = "";

    /// <summary>What the guild has achieved is the service's to say: it never reads this.</summary>
    public object? GameParams { get; init; }
}

/// <summary>For developers: changes any guild.</summary>
/// <param name="UpdatedProperties">By their names in <see cref="GuildInfo"/>'s JSON.</param>
public sealed record EditGuildInternalRequest(string GuildID, Dictionary<string, string> UpdatedProperties) : NotifyingGuildRequest;
