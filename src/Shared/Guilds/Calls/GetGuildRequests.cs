namespace Platform.Guilds;

/// <summary>Requests the players who are waiting to be let into a guild.</summary>
public sealed record GetGuildRequestsRequest(string GuildID);

public sealed class GetGuildRequestsResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime)
{
    public GetGuildRequestsResponse() : this(GuildErrorCode.None, 0) { }

    public List<GuildPendingJoinInfo> PendingJoinInfos { get; set; } = [];

    [PublicAPI]
    public void SetPendingJoinInfos(IEnumerable<GuildPendingJoinInfo>? infos) => PendingJoinInfos = [.. infos ?? []];
}
