using MORV.Client;

namespace Platform.AccountManagement;

/// <summary>Makes the service delete the account, and then removes everything about it from this device.</summary>
public class AccountManagementService : Singleton<AccountManagementService>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(AccountManagementService));

    protected virtual string API_NAME => ACCOUNT_MANAGEMENT_API;

    private string API => $"{API_NAME}/";

    public static bool IsSuccessful(AccountManagementResponse? response) =>
        response is { Status: 0, ErrorCode: AccountManagementServiceErrorCode.None };

    /// <returns>Null if there is no valid response.</returns>
    public static T? ValidateResponse<T>(ServiceClient.ServiceResponse? response) where T : AccountManagementResponse => response.Validate<T>();

    /// <param name="onRequestDenied">Called if anything went wrong. Nothing was then deleted on this device.</param>
    public void RequestDeleteAccount(Action? onRequestProcessed, Action? onRequestDenied)
    {
        var request = new DeleteAccountRequest { AuthDetails = Social.Client!.GetLoginArgs().ToDictionary() };
        if (!SendRequest(request, OnAnswer))
            onRequestDenied?.Invoke();

        void OnAnswer(ServiceClient.ServiceResponse? envelope)
        {
            var response = ValidateResponse<AccountManagementResponse>(envelope);
            if (IsSuccessful(response))
            {
                ForgetAccount();
                onRequestProcessed?.Invoke();
                return;
            }
            sm_log.Warning($"The account wasn't deleted: envelope {envelope?.StatusCode}, error {response?.ErrorCode}");
            onRequestDenied?.Invoke();
        }
    }

    /// <summary>Sends the request once, without using the queue of the game's requests.</summary>
    /// <returns>False if the request couldn't be sent.</returns>
    public bool SendRequest(AccountManagementRequest? request, Action<ServiceClient.ServiceResponse?> onResponseReceived)
    {
        if (request is null
            || ServiceClient.Request(API + request.EndPoint, new Dictionary<string, object?> { [ServiceRoutes.MESSAGE_FIELD] = request }) is not { } sent)
            return false;
        Runnable.Run(WaitForAnswer(), nameof(AccountManagementService));
        return true;

        IEnumerator WaitForAnswer()
        {
            yield return sent;
            onResponseReceived(sent.Response);
        }
    }

    private static void ForgetAccount()
    {
        CoreManagers.FindManager<ILoginManager>()?.IsPlayerBanned = true;
        PersistClient.Instance.DeleteAllLocalObjects();
        JsonCache.WipeStorage(LoginIDs.CID);
        CoreManagers.FindManager<IAnalyticsService>()?.ForgetPlayer();
        Social.Client!.ForgetMe();
        LoginClientFactory.LoginClient.ForgetCachedAccountInfo();
        LoginIDs.ClearAll();
        LoginIDs.ResetCID();
        CoreManagers.FindManager<IPrivacyConsent>()?.ResetOptIn();
        Preferences.Flush();
        WWWManager.InvalidateToken();
    }
}
