using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

// The small calls to the account service, which need no provider.
public sealed partial class LoginClient
{
    public const int GENERATED_CODE_LENGTH = 16;

    /// <summary>In place of a status: no answer came.</summary>
    public const int NO_ANSWER = -1;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(LoginClient));

    /// <summary>What the service said when it last refused one of these calls.</summary>
    public string LastError { get; private set; } = "";

    public void CheckConnection(Action<bool>? onStatus) => StartRoutine(WaitForConnectionStatus(onStatus));

    public void RequestServerTime(Action<ServerTimeArgs?>? onRequestComplete) => StartRoutine(WaitForServerTime(onRequestComplete));

    public void RegisterPushToken(string? token)
    {
        if (!string.IsNullOrEmpty(token))
            StartRoutine(WaitForPushTokenRegistration(token));
    }

    public void UnregisterPushToken() => StartRoutine(WaitForPushTokenRegistration(""));

    /// <param name="onCodeGenerated">Gets a code by which another device can join this account, and its lifetime; or null.</param>
    public void RequestAccountLinkCode(Action<string?, TimeSpan>? onCodeGenerated) => StartRoutine(WaitForCodeGeneration(onCodeGenerated));

    /// <summary>This device joins the account that the code was made for, and logs in to it.</summary>
    /// <param name="onAccountLinkError">Gets one of <see cref="RestStatus"/>, or <see cref="NO_ANSWER"/>.</param>
    public void ApplyAccountLinkCode(string code, Action<int>? onAccountLinkError) =>
        StartRoutine(WaitForAccountLinking(code, onAccountLinkError));

    /// <returns>Null: no answer came, or a refusal.</returns>
    public JObject? ProcessServerResponse(WWWManager.Request request, string service) => ProcessServerResponse(request, service, out _);

    /// <param name="status">One of <see cref="RestStatus"/>, or <see cref="NO_ANSWER"/>.</param>
    public JObject? ProcessServerResponse(WWWManager.Request request, string service, out int status)
    {
        var answer = request.Status == WWWManager.Status.Success ? request.Json : null;
        status = answer?.Status() ?? NO_ANSWER;
        if (answer is null || status == RestStatus.OK)
            return answer;
        LastError = answer.Text("statusMessage");
        sm_log.Status($"{service} was refused: ({status}) {LastError}");
        return null;
    }

    /// <summary>A call to the account service in the name of the stored contact.</summary>
    internal static WWWManager.Request Post(string call, params (string, string)[] fields) =>
        WWWManager.RequestContentsWithTransaction(LoginServer + call, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), .. fields]));

    private static IEnumerator WaitForConnectionStatus(Action<bool>? onStatus)
    {
        ReachabilityStatus? status = null;
        Reachability.Check(found => status = found);
        while (status is null)
            yield return null;

        var ping = status is ReachabilityStatus.WiFi_Full or ReachabilityStatus.Mobile_Full ? new PingService().Ping() : null;
        while (ping is { IsDone: false })
            yield return null;
        onStatus?.Invoke(ping is { IsSuccessful: true });
    }

    private IEnumerator WaitForServerTime(Action<ServerTimeArgs?>? onRequestComplete)
    {
        const string call = "getTime";
        while (!ClientConfig.Instance.IsInitialized)
            yield return null;
        using var request = WWWManager.RequestContents(LoginServer + call);
        yield return request;
        var answer = ProcessServerResponse(request, call);
        onRequestComplete?.Invoke(answer is null ? null : new(answer.Number("result")));
    }

    private IEnumerator WaitForPushTokenRegistration(string token)
    {
        const string call = "registerPushToken";

        // An id from the last run isn't enough: the service wants the key of a login.
        while (LoginIDs.CID.Length == 0 || LoginIDs.SessionHeaders is null)
            yield return null;
        using var request = WWWManager.RequestContentsWithTransaction(
            LoginServer + call, LoginIDs.CID, WebForms.Of(("cid", LoginIDs.CID), ("pushToken", token)), sendOnConnection: true);
        yield return request;
        ProcessServerResponse(request, call);
    }

    private IEnumerator WaitForCodeGeneration(Action<string?, TimeSpan>? onCodeGenerated)
    {
        const string call = "prepareAccountLink";
        using var request = Post(call, ("codeLength", $"{GENERATED_CODE_LENGTH}"));
        yield return request;
        var answer = ProcessServerResponse(request, call);
        onCodeGenerated?.Invoke(answer?.Text("code"), TimeSpan.FromSeconds(answer?.Number("expireTime") ?? 0));
    }

    private IEnumerator WaitForAccountLinking(string code, Action<int>? onAccountLinkError)
    {
        const string call = "createAccountLink";
        using var request = Post(call, ("code", code));
        yield return request;
        if (ProcessServerResponse(request, call, out var status) is not { } answer)
        {
            onAccountLinkError?.Invoke(status);
            yield break;
        }

        UpdatePreviousIDs();
        StoreIDs(answer);
        Social.LocalUser!.Status = LoginResult.LR_LOGIN_REQUIRED;

        // It is the device that was linked: a provider's account would lead back to the profile that it belongs to.
        if (IsLoggedIn())
            Logoff(resetCID: false);
        else
            AuthenticateLogin();
    }
}
