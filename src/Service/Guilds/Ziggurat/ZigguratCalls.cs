using Platform.Guilds;

namespace MORV.Service;

/// <summary>What is asked again and again while a guild climbs.</summary>
[Polls]
internal sealed class ZigguratPolls(Call call)
{
    public ZigguratActivityResponseMessage GetZigguratActivityInfo(GetZigguratInfoRequestMessage asked)
    {
        Refusal.Unless(GuildTown.Visit(call.Transaction).Of(call.PlayerID) is not null, GuildErrorCode.CallerNotInAnyGuild);
        return new() { Status = PlayerDataResponseStatus.GuildActivityNotActive };
    }
}
