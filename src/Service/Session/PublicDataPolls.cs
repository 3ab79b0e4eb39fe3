namespace MORV.Service;

/// <summary>Tells the profiles of players.</summary>
[Polls]
internal sealed class PublicDataPolls(Call call)
{
    /// <summary>This table knows one player. Whoever else is asked for is named among those that couldn't be loaded.</summary>
    public PlayerPublicDataResponseMessage GetPublicDataForPlayers(PlayerPublicDataRequestMessage asked)
    {
        List<string> handles = [.. (asked.RequestPlayerHandleIDs ?? []).Distinct()];
        return new PlayerPublicDataResponseMessage
        {
            PublicPlayerDatas = handles.Remove(call.PlayerID) ? [MORVPublicPlayerData.Of(call.Session)] : [],
            LoadErrorPublicPlayerData = handles.ConvertAll(handle => new MORVPublicPlayerData(handle)),
        };
    }
}
