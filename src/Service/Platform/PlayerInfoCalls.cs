using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The figures by which players are put into segments.</summary>
[Rest(PLAYER_INFO_SERVICE)]
internal sealed class PlayerInfoCalls(RestCall call)
{
    public JObject GetPlayerSegmentationData() => new() { ["segmentationData"] = SegmentationData(call.Account) };

    /// <summary>No money is spent here, so the figures about spending stay at 0.</summary>
    internal static JObject SegmentationData(Account account) => new()
    {
        ["accountCreateTime"] = account.Created,
        ["lastLoginTime"] = account.LastLogin,
        ["lastUpdateTime"] = account.LastLogin,
    };
}
