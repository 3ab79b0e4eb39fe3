using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The platform's daily rewards. They are always empty, because this game has its own.</summary>
[Rest(ORDER_SERVICE)]
internal sealed class DailyOrderCalls(RestCall call)
{
    public JObject HasDailyReward() => new() { ["result"] = 0, ["activeDay"] = 0, ["totalNumberOfDays"] = 0 };

    public JObject GetDailyRewards() => new()
    {
        ["chosen"] = new JArray(), ["notChosen"] = new JArray(), ["rewardKey"] = "", ["activeDay"] = 0, ["totalNumberOfDays"] = 0,
    };

    public JObject GetDailyRewardSchedule() => new()
    {
        ["hasReward"] = false,
        ["activeDay"] = 0,
        ["millisecondsToNext"] = (long)(call.UtcNow.Date.AddDays(1) - call.UtcNow).TotalMilliseconds,
        ["ladder"] = new JObject(),
    };
}
