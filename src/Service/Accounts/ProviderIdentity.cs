using Newtonsoft.Json;
using Platform.Login;
using SQLite;

namespace MORV.Service;

/// <summary>An account with a provider, as confirmed by that provider.</summary>
internal sealed record ProviderIdentity(AuthenProvider Provider, string AccountID)
{
    /// <param name="text">The provider's name in forms.</param>
    /// <exception cref="RestRefusal">There is no provider with this name whose accounts can be linked.</exception>
    public static AuthenProvider ProviderOf(string text) =>
        Enum.GetValues<AuthenProvider>().FirstOrDefault(provider => provider.GetDescription() == text) is var named && named.IsConcreteAuthenticator()
            ? named
            : throw new RestRefusal(RestStatus.LOGIN_FAILED, "no such authenticator");

    /// <summary>Checks credentials. No real provider is ever contacted, so only the developer's test accounts can pass.</summary>
    /// <exception cref="RestRefusal">The credentials can't be confirmed.</exception>
    public static ProviderIdentity Check(Transaction transaction, string authenticator, string? credentials)
    {
        var provider = ProviderOf(authenticator);
        return transaction.Options.Developer && TestProviderCalls.AccountOf(transaction.Database, provider, Read(credentials)) is { } accountID
            ? new(provider, accountID)
            : throw new RestRefusal(RestStatus.LOGIN_FAILED, "the account can't be checked");
    }

    public AuthenticatorRow? FindLink(SQLiteConnection database) => AuthenticatorRow.Find(database, Provider, AccountID);

    public void LinkTo(SQLiteConnection database, Account account) =>
        database.Insert(new AuthenticatorRow { Account = account.Number, Provider = Provider, AccountID = AccountID });

    private static Dictionary<string, string?> Read(string? credentials)
    {
        try
        {
            return PlainJson.Read<Dictionary<string, string?>>(credentials ?? "") ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
