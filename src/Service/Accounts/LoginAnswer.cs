using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The response to a login, and to each call that changes the ways to log in: the player's ids, handle and other data.</summary>
internal static class LoginAnswer
{
    public static JObject Of(RestCall call, Account account)
    {
        var answer = Handles.Describe(call, Handles.Find(call.Database, account.PlayerID)!);
        answer.Merge(new JObject
        {
            ["result"] = "active",
            ["cid"] = account.ContactID,
            ["profileId"] = account.ProfileID,
            ["supportId"] = account.SupportID,
            ["treatment"] = "",
            ["dailyNewsUpdateTime"] = "0",
            ["unreadMail"] = 0,
            ["pendingData"] = PersistObjects.HasPending(call.Database, account) ? "true" : "false",
            ["monetization"] = new JObject { ["paidUser"] = 0, ["showAds"] = 1, ["adInterval"] = 1 },
            ["segmentationData"] = PlayerInfoCalls.SegmentationData(account),
        });
        return answer;
    }
}
