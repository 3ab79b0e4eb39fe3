using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Asks whether the guild's week has ended, which resets its activity points.</summary>
[Tagged]
public sealed record CheckForActivityPointResetRequestMessage(string GuildID);

public sealed class CheckForActivityPointResetResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime)
{
    public CheckForActivityPointResetResponse() : this(GuildErrorCode.None, 0) { }

    public MORVPrivateGuildData? UpdatedGuildInfo { get; set; }
}
