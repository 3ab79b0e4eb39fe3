using Platform.Login;
using Platform.Persistence;
using static Platform.Login.AuthenProvider;

namespace MORV.Tests;

/// <summary>The console's commands for accounts of providers.</summary>
public sealed class LoginCommandTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);
    private readonly TypedConsole m_console;

    public LoginCommandTests()
    {
        TestAccounts.InstallStandIns();
        m_game.Launch();
        m_console = new(m_game);
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_account_can_be_linked_and_leads_back_from_a_new_game_and_can_be_unlinked()
    {
        var first = LoginIDs.CID;
        SignIn(" Successfully logged into authenticator: FACEBOOK");
        Assert.True(LoginClient.Instance.IsLoggedIn(AP_FACEBOOK));

        LoginManager.GiveUpLocalData(() => LoginClient.Instance.Logoff(resetCID: true));
        m_game.RunUntil(() => LoginIDs.CID != first && PersistManager.Instance.IsReady);
        m_game.Rest();
        SignIn("Authenticator: FACEBOOK Already In Use");
        m_game.Click("AuthenticationConflictUI/useNew");
        m_game.RunUntil(() => LoginIDs.CID == first && PersistManager.Instance.IsReady);
        m_game.Rest();

        m_console.Type("RemoveAllAuthenticators");
        m_game.RunUntil(() => HasSaid("Finished Removing all authenticators"), atMost: 20);
        Assert.False(LoginClient.Instance.IsLoggedIn(AP_FACEBOOK));
    }

    private static bool HasSaid(string text) => CSRManager.LogReactor!.Lines.Any(line => line.EndsWith(text));

    private void SignIn(string outcome)
    {
        m_console.Type("LoginToAuthenticator ap_facebook");
        m_game.Click("test-green");
        m_game.RunUntil(() => HasSaid(outcome));
    }
}
