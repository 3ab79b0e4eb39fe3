using Platform.Login;
using static Platform.Login.AuthenProvider;
using static Platform.Login.LoginResult;

namespace MORV.Tests;

public sealed class ProviderTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);
    private readonly Network m_network = new();
    private readonly Analytics m_analytics = new();
    private readonly SocialAuthenticator m_authenticator;

    public ProviderTests()
    {
        CoreManagers.Register<IAnalyticsService>(m_analytics);
        m_authenticator = new(AP_FACEBOOK, new FacebookSocial(m_network));
        Social.Active = new ClientSocial(resetCID: false, [m_authenticator]);
    }

    private LocalUserAccount Account => m_authenticator.LocalUser;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_provider_that_ends_with_neither_an_error_nor_a_sign_in_counts_as_canceled()
    {
        bool? success = null;

        Account.Authenticate(outcome => success = outcome);

        Assert.Equal((LR_CANCELED, false), (Account.Status, success));
        Assert.Equal(["THIRDPARTYAUTHFAILURE FACEBOOK AUTH_FAILURE 1"], m_analytics.Events);
    }

    [Fact]
    public void No_data_of_one_user_gets_into_the_login_of_the_next_and_no_credential_into_the_analytics()
    {
        SignIn("first", new("""{"email":"first@mail.example","token_for_business":"first's secret"}"""));
        Account.CollectLoginData(firstLogin: true);
        Assert.Equal("first's secret", (string?)Account.CredentialsToJSON()!["token"]);
        Assert.Equal(2, m_analytics.Events.Count);
        Assert.Equal("LINKEDAUTHENTICATOR first@mail.example 0 0 ", m_analytics.Events[0]);
        Assert.DoesNotContain(m_analytics.Events, line => line.Contains("secret"));

        m_authenticator.Logoff();
        SignIn("second", new(Error: "no extra data"));

        Assert.Equal((LR_OK, "accountId"), (Account.Status, Account.CredentialsToJSON()!.Properties().Single().Name));
    }

    [Fact]
    public void Pictures_of_one_size_share_a_request_and_another_size_waits()
    {
        var user = new FBUser(m_network) { ID = "7" };
        var picture = Texture.FromPixels(1, 1, [0, 0, 0, 255]);
        List<string> answers = [];
        foreach (var size in new[] { SocialUser.ImageLoadParams.ImageSize.Small, default, SocialUser.ImageLoadParams.ImageSize.Normal })
            user.LoadImage(new SocialUser.ImageLoadParams(size), isLoaded => answers.Add($"{size} {isLoaded}"));

        m_network.Answer("7/picture?redirect=true&type=normal&height=64&width=64", new(Picture: picture));
        user.ClearImage();
        m_network.Answer("7/picture?redirect=true&type=normal&height=100&width=100", new(Picture: picture));

        Assert.Equal(["Small True", "Small True", "Normal True"], answers);
        Assert.Null(user.Image);
        Assert.Empty(m_network.Asked);
    }

    [Fact]
    public void Users_are_loaded_one_after_another_and_nobody_is_requested_twice()
    {
        SignIn("me", new("{}"));
        List<string> answers = [];
        for (var i = 0; i < 2; i++)
            m_authenticator.Social.LoadUsers(["7", "8", "7"], users => answers.Add(string.Join(',', users!.Select(user => user.UserName))));

        m_network.Answer("7?fields=first_name,last_name,id", new("""{"id":"7","first_name":"Red"}"""));
        m_network.Answer("8?fields=first_name,last_name,id", new("""{"error":{"code":100}}""", "no such user"));
        m_game.RunUntil(() => answers.Count == 2);

        Assert.Equal(["Red", "Red"], answers);
    }

    private void SignIn(string userID, FBResult extraData)
    {
        m_network.NextUser = userID;
        Account.Authenticate();
        m_network.Answer("me/?fields=email,token_for_business", extraData);
    }

    private sealed class Analytics : IAnalyticsService
    {
        public List<string> Events { get; } = [];

        public void Init() => Events.Clear();

        public void LogEvent(string name, params object[] values) => Events.Add(string.Join(' ', [name, .. values]));
    }

    /// <summary>Responds only when the test tells it to.</summary>
    private sealed class Network : IFacebookBridge
    {
        public Dictionary<string, Action<FBResult?>> Asked { get; } = [];

        /// <summary>Null if the login is cancelled.</summary>
        public string? NextUser { get; set; }

        public bool IsInitialized => true;

        public FBAccess? Access { get; private set; }

        public void Answer(string path, FBResult result)
        {
            Assert.True(Asked.Remove(path, out var callback), $"{path} wasn't asked for");
            callback(result);
        }

        public void Initialize(Action onComplete, Action<bool> onGameShown) => onComplete();

        public void LogIn(IReadOnlyList<string> permissions, Action<FBResult?> callback)
        {
            Access = NextUser is null ? null : new("token", NextUser, permissions);
            callback(new(IsCanceled: Access is null));
        }

        public void LogOut() => Access = null;

        public void Get(string path, Action<FBResult?> callback) => Asked.Add(path, callback);

        public void Delete(string path, Action<FBResult?> callback) => Asked.Add(path, callback);

        public void ShowAppRequest(
            string message, IReadOnlyList<string>? recipients, IReadOnlyList<string>? filters, string data, string title,
            Action<FBResult?> callback) => callback(new());

        public void ShowFeed(
            string toID, Uri? link, string linkName, string caption, string description, Uri? picture, string mediaSource,
            Action<FBResult?> callback) => callback(new());
    }
}
