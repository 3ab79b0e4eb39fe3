using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Asks for the profiles of some players, and the summaries of some guilds.</summary>
[Tagged]
public sealed class PlayerPublicDataRequestMessage
{
    public List<string>? RequestPlayerHandleIDs { get; set; }
    public List<string>? RequestGuildIDs { get; set; }
}

/// <summary>The profiles that were found, and the handles for which that failed.</summary>
[Tagged]
public sealed class PlayerPublicDataResponseMessage : IResponseMessage
{
    public List<MORVPublicPlayerData> PublicPlayerDatas { get; set; } = [];
    public List<MORVPublicPlayerData> LoadErrorPublicPlayerData { get; set; } = [];
    public List<GuildInfo> GuildInfos { get; set; } = [];
}
