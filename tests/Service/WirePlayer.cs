using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Platform.GoalsService;

namespace MORV.Tests;

/// <summary>A player without a game, who sends calls to the service and updates a session from the responses.</summary>
public sealed class WirePlayer
{
    private static readonly HttpClient sm_web = new(new SocketsHttpHandler { UseProxy = false });

    private readonly ServiceRig m_rig;
    private (string Route, Dictionary<string, string> Form, AnsweredCall Call) m_last;

    /// <summary>Creates a player who is logged in, but hasn't loaded anything yet.</summary>
    /// <param name="deviceID">Null for a new device.</param>
    public WirePlayer(ServiceRig rig, string? deviceID = null)
    {
        m_rig = rig;
        DeviceID = deviceID ?? $"{Guid.NewGuid()}";
        Session = new(new AssetLoader(rig.Content), rig.Clock);
        var login = Rest(AUTH_SERVICE, "loginV2", ("deviceId", DeviceID), ("authenticator", "ANONYMOUS"));
        ContactID = (string)login["cid"]!;
        ProfileID = (string)login["profileId"]!;
        SessionKey = (string)login["sessionKey"]!;
        Session.Identity.PlayerHandleID = PlayerID = (string)login["playerId"]!;
    }

    public GameSession Session { get; }
    public string DeviceID { get; }

    /// <summary>The number of the last request.</summary>
    public int RequestID { get; set; }

    // Who the player claims to be. Tests may lie here.
    public string ContactID { get; set; } = "";
    public string ProfileID { get; set; }
    public string PlayerID { get; set; }
    public string SessionKey { get; set; } = "";
    public string Token { get; set; } = "";

    /// <summary>The player's first five heroes.</summary>
    public List<string> Team =>
        [.. Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).Take(5).Select(hero => hero.InventoryID)];

    /// <summary>Loads all data, as at the start of the game.</summary>
    public void Load()
    {
        var answer = Read<InitPlayerDataResponseMessage>(Send(PLAYER_DATA_SERVICE, "InitPlayerData"));
        Assert.Equal(PlayerDataResponseStatus.None, answer.Status);
        RequestID = 0;
        Session.ApplyInitPlayerDataResponse(answer, "InitPlayerData");
        Session.LoadSaveDatas(answer.SaveDatas);
    }

    /// <summary>Sends a call, and applies its response as the game does, unless the call was refused.</summary>
    public T Ask<T>(string api, string call, object? request = null) => Applied(Read<T>(Send(api, call, request)));

    /// <summary>Sends a call without applying its response, as if that were lost.</summary>
    /// <returns>The response's envelope.</returns>
    public JObject Send(string api, string call, object? request = null)
    {
        var form = new Dictionary<string, string> { ["ContactID"] = ContactID, ["ProfileID"] = ProfileID, ["PlayerID"] = PlayerID };
        form[PlayerDataConsts.REQUEST_ID_FIELD] = $"{++RequestID}";
        if (request is Dictionary<string, string> fields)
            form = form.Concat(fields).ToDictionary();
        else if (request is not null)
            form[ServiceRoutes.MESSAGE_FIELD] = request as string ?? SerializerBridge.ToJson(request);
        m_last = ($"{ServiceRoutes.NAME}/{ServiceRoutes.VERSION}/{api}/{call}", form, new(call, request));
        return SendAgain();
    }

    /// <summary>Repeats the last request with the same number, without applying the response.</summary>
    public JObject SendAgain() => Post(m_last.Route, m_last.Form);

    /// <summary>Repeats the last request, as after a lost response, and applies this response.</summary>
    public T AskAgain<T>() => Applied(Read<T>(SendAgain()));

    /// <summary>Sends one poll function, and applies its modifications.</summary>
    public T Poll<T>(string function, object? data = null)
    {
        var batch = new PollGroupRequestMessage { Messages = [new(function, data)] };
        var answer = Ask<PollGroupResponseMessage>(POLLING_API, "ProcessPollRequests", batch);
        return Applied(Assert.IsAssignableFrom<T>(Assert.Single(answer.PollingResponseObjects)));
    }

    public void PollActivities() => Poll<InventoryModifyingResponseMessage>("PollForActivityUpdates");

    /// <summary>Simulates a battle, with the computer on both sides.</summary>
    /// <returns>The honest report.</returns>
    public ProcessEncounterResultsRequestMessage Fight(CombatPhaseInitInfo setUp)
    {
        var fought = CombatSimulator.StartSimulation(setUp, null, Session);
        return new() { EncounterTID = setUp.EncounterCard!.TID, Owner = setUp.Owner, Result = fought.Result, Summary = fought.Summary };
    }

    /// <summary>Calls a method of a platform service, with the contact id and the current token.</summary>
    public JObject Rest(string service, string method, params (string Name, string Value)[] fields)
    {
        var form = new Dictionary<string, string> { ["cid"] = ContactID, ["token"] = Token };
        foreach (var (name, value) in fields)
            form[name] = value;
        var answer = Post($"mobile/rest/external/{service}/{method}", form);
        Token = (string?)answer[method == "getToken" ? "result" : "token"] ?? Token;
        return answer;
    }

    /// <returns>The fields that prove a sign-in with this test account of the provider.</returns>
    public (string, string)[] SignIn(string provider, string accountID)
    {
        var tokens = Rest(TEST_PROVIDER_SERVICE, "signIn", ("authenticator", provider), ("accountId", accountID));
        return [("authenticator", provider), ("authenticatorCredentials", JsonConvert.SerializeObject(new { accountId = tokens["accessToken"] }))];
    }

    public void AssertInStep() => m_rig.AssertInStep(ContactID, Session);

    private static T Read<T>(JObject envelope)
    {
        Assert.True((int)envelope["status"]! == WebResponseCodes.OK,
            $"the service answered {envelope["status"]}: {envelope["statusMessage"]}");
        return SerializerBridge.FromJson<T>((string)envelope["result"]!)!;
    }

    private T Applied<T>(T answer)
    {
        if (answer is IRefusable { RefusedWith: not null })
            return answer;
        if (answer is PvPResponse league)
        {
            league.Apply(Session, m_last.Call);
            return answer;
        }
        (answer as GoalUpdateResponseMessage)?.GoalMods?.Apply(Session.GoalSystem);
        Session.TutorialSaveData.UpdateFromInitData((answer as TutorialInitDataResponse)?.InitData);
        var changes = (answer as IHasModifications)?.Modifications ?? answer as PlayerDataResponseMessage;
        changes?.Apply(Session, m_last.Call);
        changes?.ApplyAfterwards(Session, m_last.Call);
        return answer;
    }

    private JObject Post(string route, Dictionary<string, string> form)
    {
        using var request =
            new HttpRequestMessage(HttpMethod.Post, $"{m_rig.Address}/{route}") { Content = new FormUrlEncodedContent(form) };
        request.Headers.Add(ServiceRoutes.SESSION_HEADER, SessionKey);
        using var response = sm_web.Send(request).EnsureSuccessStatusCode();
        using var reader =
            new JsonTextReader(new StreamReader(response.Content.ReadAsStream())) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }
}
