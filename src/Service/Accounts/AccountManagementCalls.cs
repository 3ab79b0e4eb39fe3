using Platform.AccountManagement;

namespace MORV.Service;

/// <summary>Deletes accounts.</summary>
[Api(ACCOUNT_MANAGEMENT_API)]
internal sealed class AccountManagementCalls(Call call)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(AccountManagementCalls));

    /// <summary>The session key isn't enough for this: callers have to prove again that the account is theirs.</summary>
    public AccountManagementResponse DeleteAccount(DeleteAccountRequest request)
    {
        Refusal.Unless(request.IsValid, AccountManagementServiceErrorCode.RequestEmpty);
        if (FindProvenAccount(request.AuthDetails)?.Number != call.Account.Number)
        {
            sm_log.Warning($"Refused to delete {call.Account.ContactID}: the login details don't match that account.");
            throw new Refusal(AccountManagementServiceErrorCode.RequestDenied);
        }

        call.Transaction.DeletePlayer(call.Account);
        return new();
    }

    private Account? FindProvenAccount(Dictionary<string, string> details)
    {
        try
        {
            return new LoginCredentials(call.Transaction, details.GetValueOrDefault).FindAccount();
        }
        catch (RestRefusal)
        {
            return null;
        }
    }
}
