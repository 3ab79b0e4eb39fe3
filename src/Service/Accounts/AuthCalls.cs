using Newtonsoft.Json.Linq;
using Platform.Login;

namespace MORV.Service;

/// <summary>Login with the device's own account, and what belongs to it.</summary>
[Rest(AUTH_SERVICE)]
internal sealed class AuthCalls(RestCall call)
{
    /// <summary>The device's id is its only proof, so a short one is no proof.</summary>
    private const int SHORTEST_DEVICE_ID = 16;

    [Needs(Proof.Nothing)]
    public JObject Ping() => [];

    [Needs(Proof.Nothing)]
    public JObject GetTime() => new() { ["result"] = call.Desk.Clock.GetUtcNow().ToUnixTimeMilliseconds() };

    [Needs(Proof.Nothing)]
    public JObject LoginV2()
    {
        var deviceID = call.Required("deviceId");
        if (call.Required("authenticator") != AuthenProvider.AP_ANON.GetDescription() || deviceID.Length < SHORTEST_DEVICE_ID)
            throw new RestRefusal(RestStatus.LOGIN_FAILED, "the account can't be checked");

        var (accounts, device) = (call.Desk.Accounts, Secrets.Hash(deviceID));
        var known = call.Optional("reset") == "true" ? null : accounts.OfDevice(device).FirstOrDefault();
        var (account, sessionKey) = accounts.BeginSession(known ?? accounts.Create(device), device);
        var answer = Handles.RecordOf(call, Handles.Find(call.Database, account.PlayerID)!);
        answer.Merge(new JObject
        {
            ["result"] = "active",
            ["cid"] = account.ContactID,
            ["profileId"] = account.ProfileID,
            ["supportId"] = account.SupportID,
            ["firstLogin"] = known is null ? "true" : "false",
            ["sessionKey"] = sessionKey,
            ["token"] = call.Desk.NewToken(account),
            ["treatment"] = "",
            ["dailyNewsUpdateTime"] = "0",
            ["unreadMail"] = 0,
            ["pendingData"] = "false",
            ["monetization"] = new JObject { ["paidUser"] = 0, ["showAds"] = 1, ["adInterval"] = 1 },
            ["segmentationData"] = PlayerInfoCalls.SegmentationData(account),
        });
        return answer;
    }

    [Needs(Proof.Login)]
    public JObject GetToken() => new() { ["result"] = call.Desk.NewToken(call.Account) };
}
