using MORV.Shared;

namespace Platform.Guilds;

/// <summary>Creates a guild with the player as its master.</summary>
public sealed record CreateGuildRequest
{
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>The key of one of the available banners.</summary>
    public string BannerImage { get; init; } = "";
    public string MotD { get; init; } = "";
    public GuildRecruitmentStatus Recruiting { get; init; }

    // The service determines the guild's data itself, and never reads these.
    public string PublicData { get; init; } = "{}";
    public string PrivateData { get; init; } = "{}";
}

public class CreateGuildResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime)
{
    public CreateGuildResponse() : this(GuildErrorCode.None, 0) { }

    public GuildInfo? Guild { get; set; }

    [PublicAPI]
    public void UpdateGuild(GuildInfo? guild) => Guild = guild;
}

/// <summary>Also contains the price that was paid.</summary>
public sealed class MORVCreateGuildResponse(GuildErrorCode errorCode, long serverTime) : CreateGuildResponse(errorCode, serverTime), IHasModifications
{
    public MORVCreateGuildResponse() : this(GuildErrorCode.None, 0) { }

    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }
}
