using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Returns the figures that decide which segments a player is in.</summary>
[Rest(PLAYER_INFO_SERVICE)]
internal sealed class PlayerInfoCalls(RestCall call)
{
    public JObject GetPlayerSegmentationData() => new() { ["segmentationData"] = SegmentationData(call.Account) };

    /// <summary>The figures about spending are left out and so count as 0, because players can't spend money in this game.</summary>
    internal static JObject SegmentationData(Account account) => new()
    {
        ["accountCreateTime"] = account.Created,
        ["lastLoginTime"] = account.LastLogin,
        ["lastUpdateTime"] = account.LastLogin,
    };
}
