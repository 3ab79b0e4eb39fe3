using MORV.Shared;

namespace Platform.Guilds;

/// <summary>Founds a guild, whose master the player becomes.</summary>
public sealed record CreateGuildRequest
{
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>The key of one of the banners on offer.</summary>
    public string BannerImage { get; init; } = "";
    public string MotD { get; init; } = "";
    public GuildRecruitmentStatus Recruiting { get; init; }

    // What the guild has achieved is the service's to say: it never reads these.
    public string PublicData { get; init; } = "{}";
    public string PrivateData { get; init; } = "{}";
}

public class CreateGuildResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime)
{
    public CreateGuildResponse() : this(GuildErrorCode.None, 0) { }

    public GuildInfo? Guild { get; set; }

    public void UpdateGuild(GuildInfo? guild) => Guild = guild;
}

/// <summary>With the price that was paid.</summary>
public sealed class MORVCreateGuildResponse(GuildErrorCode errorCode, long serverTime) : CreateGuildResponse(errorCode, serverTime), IHasModifications
{
    public MORVCreateGuildResponse() : this(GuildErrorCode.None, 0) { }

    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }
}
