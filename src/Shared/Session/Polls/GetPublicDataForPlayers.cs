using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Requests the profiles of several players, and summaries of several guilds.</summary>
[Tagged]
public sealed class PlayerPublicDataRequestMessage
{
    public List<string>? RequestPlayerHandleIDs { get; set; }
    public List<string>? RequestGuildIDs { get; set; }
}

/// <summary>The profiles that were found, and the handles of players for whom there is none.</summary>
[Tagged]
public sealed class PlayerPublicDataResponseMessage : IResponseMessage
{
    public List<MORVPublicPlayerData> PublicPlayerDatas { get; set; } = [];
    public List<MORVPublicPlayerData> LoadErrorPublicPlayerData { get; set; } = [];
    public List<GuildInfo> GuildInfos { get; set; } = [];
}
