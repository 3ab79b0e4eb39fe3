using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

// Simple requests to the account service, which don't need a login provider.
public sealed partial class LoginClient
{
    public const int GENERATED_CODE_LENGTH = 16;

    /// <summary>Used as the status if there was no response.</summary>
    public const int NO_ANSWER = -1;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(LoginClient));

    /// <summary>The service's message when it last rejected one of these requests.</summary>
    public string LastError { get; private set; } = "";

    public void CheckConnection(Action<bool>? onStatus) => StartRoutine(WaitForConnectionStatus(onStatus));

    public void RequestServerTime(Action<ServerTimeArgs?>? onRequestComplete) => StartRoutine(WaitForServerTime(onRequestComplete));

    public void RegisterPushToken(string? token)
    {
        if (!string.IsNullOrEmpty(token))
            StartRoutine(WaitForPushTokenRegistration(token));
    }

    public void UnregisterPushToken() => StartRoutine(WaitForPushTokenRegistration(""));

    /// <param name="onCodeGenerated">
    /// Receives a code that links another device to this account, and its lifetime. The code is null if the request failed.
    /// </param>
    public void RequestAccountLinkCode(Action<string?, TimeSpan>? onCodeGenerated) => StartRoutine(WaitForCodeGeneration(onCodeGenerated));

    /// <summary>Links this device to the account for which the code was created, and logs in to it.</summary>
    /// <param name="onAccountLinkError">Receives one of <see cref="RestStatus"/>, or <see cref="NO_ANSWER"/>.</param>
    public void ApplyAccountLinkCode(string code, Action<int>? onAccountLinkError) =>
        StartRoutine(WaitForAccountLinking(code, onAccountLinkError));

    /// <returns>Null if there was no response, or if the request was rejected.</returns>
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

    /// <summary>Sends a request to the account service with the stored contact id.</summary>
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

        // A response without a time counts as failed. The clock would jump to 1970 otherwise.
        var isTold = long.TryParse(ProcessServerResponse(request, call)?.Text("result"), out var time);
        onRequestComplete?.Invoke(isTold ? new(time) : null);
    }

    private IEnumerator WaitForPushTokenRegistration(string token)
    {
        const string call = "registerPushToken";

        // A contact id from the last run isn't enough, because the service requires the session key of a login.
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

        // Only the device was linked. A provider's account would lead back to the profile that it belongs to, so it is signed out.
        if (IsLoggedIn())
            Logoff(resetCID: false);
        else
            AuthenticateLogin();
    }
}
