using Newtonsoft.Json.Linq;
using Platform.Login;

namespace MORV.Service;

/// <summary>Links accounts with providers to the caller's account: at most one from each provider, and none that belongs to another player.</summary>
[Rest(AUTH_SERVICE)]
internal sealed class AuthenticatorCalls(RestCall call)
{
    private List<AuthenticatorRow> Links => AuthenticatorRow.Of(call.Database, call.Account.Number);

    public JObject AddAuthenticator() => Link(mayReplace: false);

    public JObject ReplaceAuthenticator() => Link(mayReplace: true);

    public void RemoveAuthenticator() => Unlink(ProviderIdentity.ProviderOf(call.Required("authenticator")));

    public JObject ListConnectedAuthenticators() =>
        new() { ["authenticators"] = new JObject(Links.Select(link => new JProperty(link.Provider.GetDescription(), link.AccountID))) };

    private JObject Link(bool mayReplace)
    {
        var identity = ProviderIdentity.Check(call.Transaction, call.Required("authenticator"), call.Optional("authenticatorCredentials"));
        var owner = identity.FindLink(call.Database)?.Account;
        if (owner is null)
        {
            if (!mayReplace && Links.Exists(link => link.Provider == identity.Provider))
                throw new RestRefusal(RestStatus.LOGIN_FAILED, "another account of this provider is linked");
            Unlink(identity.Provider);
            identity.LinkTo(call.Database, call.Account);
        }
        else if (owner != call.Account.Number)
        {
            throw new RestRefusal(RestStatus.AUTHENTICATOR_IN_USE, "it is linked to another profile");
        }
        return LoginAnswer.Of(call, call.Account);
    }

    private void Unlink(AuthenProvider provider)
    {
        call.Database.Execute("DELETE FROM authenticators WHERE Account = ? AND Provider = ?", call.Account.Number, provider);
        call.Database.Execute("UPDATE handles SET AvatarProvider = NULL WHERE Account = ? AND AvatarProvider = ?", call.Account.Number, provider);
        call.Database.Execute(
            "DELETE FROM relations WHERE ? IN (PlayerID, OtherID) AND Kind = ? AND Provider = ?",
            call.Account.PlayerID, Relation.AccountFriend, provider);
    }
}
