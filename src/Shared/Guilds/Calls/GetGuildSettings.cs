using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The rules that the service reports. The game itself uses <see cref="GuildSettings"/>.</summary>
public sealed class GuildSettingsResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime)
{
    public GuildSettingsResponse() : this(GuildErrorCode.None, 0) { }

    public int MaxNumInvites { get; set; } = -1;
    public int MaxNumOfficers { get; set; } = -1;
    public int MaxNumMasters { get; set; } = -1;
    public int MaxGuildMembership { get; set; } = -1;
    public string CreateGuildCurrencyType { get; set; } = "";
    public int CreateGuildCurrencyAmount { get; set; }
}
