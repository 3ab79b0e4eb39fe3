using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>For developers and tests: signs in to one of the test accounts that a developer's service offers instead of a real provider.</summary>
public sealed class TestAccounts(AuthenProvider provider)
{
    public IReadOnlyList<TestAccount> All { get; private set; } = [];

    /// <summary>Null if nobody is signed in.</summary>
    public TestAccount? SignedIn { get; private set; }

    public string AccessToken { get; private set; } = "";
    public string SecondToken { get; private set; } = "";

    /// <summary>All other test accounts.</summary>
    public IEnumerable<TestAccount> Friends => All.Where(account => account != SignedIn);

    private string PreferenceKey => $"TestAccount.{provider}";

    /// <summary>Installs the stand-ins for both providers. Must be called before the first login.</summary>
    public static void InstallStandIns()
    {
        ProviderBridges.GooglePlay = new GooglePlayStandIn();
        ProviderBridges.Facebook = new FacebookStandIn();

        // Otherwise the provider that signs in automatically would ask for an account before the title screen.
        if (!LoginClient.HasPreviousAuthenProviders)
            LoginClient.PreviousAuthenProviders = [AuthenProvider.AP_ANON];
    }

    public TestAccount? Find(string id) => All.FirstOrDefault(account => account.ID == id);

    /// <summary>Signs in to the account of the last run. If there is none, the developer selects one.</summary>
    /// <param name="onEnded">Receives false if the service failed. If it receives true and nobody is signed in, no account was selected.</param>
    public void SignIn(Action<bool> onEnded) => Runnable.Run(SignInCR(onEnded), nameof(TestAccounts));

    public void SignOut()
    {
        SignedIn = null;
        AccessToken = "";
        SecondToken = "";
        Preferences.Delete(PreferenceKey);
    }

    private static WWWManager.Request Ask(string method, params (string, string)[] fields) =>
        WWWManager.RequestContents(ClientConfig.Instance.GetQuorvaneURL(TEST_PROVIDER_SERVICE) + method, WebForms.Of(fields));

    private IEnumerator SignInCR(Action<bool> onEnded)
    {
        using var list = Ask("listAccounts", ("authenticator", provider.GetDescription()));
        yield return list;
        All = [.. (list.Json?["result"] as JArray ?? []).OfType<JObject>().Select(found => new TestAccount(found.Text("id"), found.Text("name")))];

        var chosen = Find(Preferences.GetText(PreferenceKey));
        var isAsking = chosen is null && All.Count > 0;
        if (isAsking)
            TestAccountUI.OpenUI(provider, All, account =>
            {
                chosen = account;
                isAsking = false;
            });
        while (isAsking)
            yield return null;
        if (chosen is null)
        {
            onEnded(All.Count > 0);
            yield break;
        }

        using var signIn = Ask("signIn", ("authenticator", provider.GetDescription()), ("accountId", chosen.ID));
        yield return signIn;
        if (signIn.Json is { } tokens && tokens.Status() == RestStatus.OK)
        {
            SignedIn = chosen;
            AccessToken = tokens.Text("accessToken");
            SecondToken = tokens.Text("secondToken");
            Preferences.SetText(PreferenceKey, chosen.ID);
        }
        onEnded(SignedIn is not null);
    }
}

public sealed record TestAccount(string ID, string Name);
