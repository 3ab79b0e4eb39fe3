using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>The login and related calls.</summary>
[Rest(AUTH_SERVICE)]
internal sealed class AuthCalls(RestCall call)
{
    private const int LONGEST_PUSH_TOKEN = 4096;

    /// <summary>The limit for one save. The service keeps all players in memory, and each takes half a megabyte.</summary>
    private const int MAX_ACCOUNTS = 100;

    private Accounts Accounts => call.Transaction.Accounts;

    [Needs(Proof.Nothing)]
    public JObject Ping() => [];

    [Needs(Proof.Nothing)]
    public JObject GetTime() => new() { ["result"] = call.Endpoint.Clock.GetUtcNow().ToUnixTimeMilliseconds() };

    [Needs(Proof.Nothing)]
    public JObject LoginV2()
    {
        var proof = new LoginCredentials(call.Transaction, call.Optional);

        // The player wants to return to an earlier account, after a device link or a new game.
        if (proof.FindPlayed(call.Optional("returnToCid")) is { } former)
            Accounts.Bind(proof.DeviceHash, former);

        var known = call.Optional("reset") == "true" && proof.Identity is null ? null : proof.FindAccount();
        DemandGoodStanding(known, Accounts.OfDevice(proof.DeviceHash));
        if (known is { Standing: AccountStanding.Quarantined })
            return new() { ["result"] = "quarantined", ["supportId"] = known.SupportID };

        // Others may have taken all places, but never the one of the player whose save this is.
        if (known is null && Accounts.All.Count >= MAX_ACCOUNTS && !OwnDevice.Is(call.Required("deviceId"), call.Transaction.Options.DataFolder))
            throw new RestRefusal(RestStatus.LOGIN_FAILED, $"this save already has {MAX_ACCOUNTS} players");
        var account = known ?? Accounts.Create(proof.DeviceHash);
        if (known is null)
            proof.Identity?.LinkTo(call.Database, account);

        // Players who are already logged in keep their key, so that calls under way stay valid.
        var heldKey = Accounts.Verify(account.ContactID, call.SessionKey) is null ? null : call.SessionKey;
        (account, var sessionKey) = Accounts.BeginSession(account, proof.DeviceHash, heldKey);
        Handles.GiveDefaultName(call, account);
        var answer = LoginAnswer.Of(call, account);
        answer["firstLogin"] = known is null ? "true" : "false";
        answer["sessionKey"] = sessionKey;
        answer["token"] = call.Endpoint.NewToken(account);
        return answer;
    }

    [Needs(Proof.Login)]
    public JObject GetToken() => new() { ["result"] = call.Endpoint.NewToken(call.Account) };

    /// <summary>An empty token unregisters the device.</summary>
    public void RegisterPushToken()
    {
        var token = call.Optional("pushToken") ?? "";
        if (token.Length > LONGEST_PUSH_TOKEN)
            throw new RestRefusal(RestStatus.ERROR, "pushToken is too long");
        Accounts.Update(call.Account with { PushToken = token.Length > 0 ? token : null });
    }

    /// <param name="account">Null if an account is about to be created.</param>
    private static void DemandGoodStanding(Account? account, IEnumerable<Account> ofDevice)
    {
        int? status = ofDevice.Any(played => played.Standing == AccountStanding.DeviceBanned) ? RestStatus.DEVICE_BANNED
            : account?.Standing switch
            {
                AccountStanding.Banned or AccountStanding.DeviceBanned => RestStatus.ACCOUNT_BANNED,
                AccountStanding.Disabled => RestStatus.DISABLED_CID,
                AccountStanding.ProfileDisabled => RestStatus.DISABLED_PROFILE,
                AccountStanding.CountryBanned => RestStatus.BANNED_COUNTRY,
                _ => null,
            };
        if (status is not null)
            throw new RestRefusal(status.Value, "the account may not log in") { Details = new() { ["supportId"] = account?.SupportID ?? "" } };
    }
}
