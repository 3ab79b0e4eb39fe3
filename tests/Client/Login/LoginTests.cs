using Platform.Login;
using Platform.UnitTestFramework.Tools;
using static Platform.Login.AuthenProvider;

namespace MORV.Tests;

public sealed class LoginTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);

    public void Dispose() => m_game.Dispose();

    /// <param name="button">A button of the options, which must be open.</param>
    internal static void SignIn(GameRig game, string button, string account)
    {
        UiDriver.Click($"{button}/m_button");
        game.RunUntil(() => IsOffered(account));
        game.Click(account);
        game.App.Run(1);
    }

    [Fact]
    public void A_player_without_the_developer_switch_sees_no_login_providers()
    {
        OpenOptions(withProviders: false);

        Assert.True(IsOffered("OptionsUI/account"));
        Assert.False(IsOffered("games/m_button") || IsOffered("network/m_button"));
    }

    [Fact]
    public void Linked_accounts_sign_in_automatically_at_the_next_start_and_the_preferred_one_logs_in()
    {
        OpenOptions();
        var cid = LoginIDs.CID;
        var phase = GameManager.Instance.CurrentGamePhase;
        SignIn(m_game, "network", "test-green");
        SignIn(m_game, "games", "test-red");
        Assert.Same(phase, GameManager.Instance.CurrentGamePhase);
        Assert.Equal(new() { [AP_GOOGLE_PLAY] = "test-red", [AP_FACEBOOK] = "test-green" }, Linked());

        m_game.Restart(logIn: false);
        OpenOptions();

        Assert.Equal((cid, AP_GOOGLE_PLAY, "ANONYMOUS,GOOGLE,FACEBOOK"), (LoginIDs.CID, Social.Client!.MasterProviderID, $"{Social.Client}"));
        Assert.Equal(["Red", "Blue"], Social.LocalUser!.GetAccount(AP_FACEBOOK)!.Internal.Friends!.Select(friend => friend.UserName));
        Assert.Equal(["Green", "Blue"], Social.LocalUser.GetAccount(AP_GOOGLE_PLAY)!.Internal.Friends!.Select(friend => friend.UserName));
    }

    [Theory]
    [InlineData("games")]
    [InlineData("network")]
    public void A_cancelled_sign_in_links_nothing_and_can_be_retried(string button)
    {
        OpenOptions();

        SignIn(m_game, button, "TestAccountUI/m_back");
        Assert.Equal(("ANONYMOUS", false), ($"{Social.Client}", LoadingOverlay.IsShown));
        Assert.Empty(Linked());

        SignIn(m_game, button, "test-red");
        Assert.Single(Linked());
    }

    [Fact]
    public void A_new_game_leaves_the_old_one_linked_to_its_provider_and_signing_in_again_returns_to_it()
    {
        OpenOptions();
        var first = LoginIDs.CID;
        SignIn(m_game, "games", "test-red");

        m_game.Click("games/m_button");
        Answer("New game");
        SayYes();
        OpenOptionsFromTitle();
        Assert.NotEqual(first, LoginIDs.CID);
        Assert.Empty(Linked());

        SignIn(m_game, "games", "test-red");
        m_game.Click("AuthenticationConflictUI/useNew");
        OpenOptionsFromTitle();
        Assert.Equal((first, "GOOGLE"), (LoginIDs.CID, $"{Social.Client}"));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_only_linked_account_can_be_replaced_and_one_of_two_unlinked_without_leaving_the_game()
    {
        OpenOptions();
        var cid = LoginIDs.CID;
        SignIn(m_game, "network", "test-red");

        m_game.Click("network/m_button");
        Answer("Another account");
        SayYes();
        m_game.Click("test-blue");
        m_game.App.Run(1);
        Assert.Equal("test-blue", Linked()[AP_FACEBOOK]);

        SignIn(m_game, "games", "test-red");
        m_game.Click("network/m_button");
        SayYes();
        Assert.Equal([AP_GOOGLE_PLAY], Linked().Keys);
        Assert.Equal((cid, "AP_ANON,AP_GOOGLE_PLAY"), (LoginIDs.CID, Preferences.GetText("Social")));
    }

    [Fact]
    public void Unlinking_the_last_account_begins_a_new_game()
    {
        OpenOptions();
        var first = LoginIDs.CID;
        SignIn(m_game, "games", "test-red");

        m_game.Click("games/m_button");
        Answer("Unlink");
        SayYes();
        m_game.Click("AuthenticationConflictUI/useNew");
        OpenOptionsFromTitle();

        Assert.NotEqual(first, LoginIDs.CID);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void An_account_of_another_profile_stays_signed_in_only_if_the_player_takes_it_over(bool errorIfInUse, bool isSignedIn)
    {
        var other = new WirePlayer(m_game.Service);
        var token = other.Rest(TEST_PROVIDER_SERVICE, "signIn", ("authenticator", "FACEBOOK"), ("accountId", "test-red"))["accessToken"];
        other.Rest(AUTH_SERVICE, "addAuthenticator", ("authenticator", "FACEBOOK"), ("authenticatorCredentials", $$"""{"accountId":"{{token}}"}"""));
        OpenOptions();
        LoginResult? result = null;

        Social.Client!.AddAccount(AP_FACEBOOK, errorIfInUse, outcome => result = outcome);
        m_game.Click("test-red");
        m_game.RunUntil(() => result is not null);

        Assert.Equal((LoginResult.LR_AUTHENTICATOR_IN_USE, isSignedIn), (result, LoginClient.Instance.IsLoggedIn(AP_FACEBOOK)));
    }

    [Fact]
    public void A_device_signed_in_with_an_account_that_the_profile_does_not_use_is_signed_out()
    {
        OpenOptions();
        SignIn(m_game, "games", "test-red");
        Preferences.SetText("TestAccount.AP_GOOGLE_PLAY", "test-blue");
        m_game.Restart(logIn: false);

        TestAccounts.InstallStandIns();
        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => TryClick("test-green"));
        OpenOptionsFromTitle();

        Assert.Equal("ANONYMOUS", $"{Social.Client}");
        Assert.Equal("test-red", Linked()[AP_GOOGLE_PLAY]);
    }

    [Fact]
    public void A_device_whose_only_provider_was_unlinked_elsewhere_keeps_its_own_login()
    {
        OpenOptions();
        var cid = LoginIDs.CID;
        SignIn(m_game, "games", "test-red");
        LoginClient.PreviousAuthenProviders = [AP_GOOGLE_PLAY];
        m_game.Service.Arrange(cid, call => call.Database.Execute("DELETE FROM authenticators"));

        m_game.Restart(logIn: false);
        OpenOptions();

        Assert.Equal((cid, AP_ANON, "AP_ANON"), (LoginIDs.CID, Social.Client!.MasterProviderID, Preferences.GetText("Social")));
    }

    [Fact]
    public void A_code_from_another_installation_transfers_its_game_and_a_wrong_one_says_so()
    {
        var other = m_game.Service.NewPlayer();
        OpenOptions(withProviders: false);
        m_game.Click("OptionsUI/m_linkDeviceButton/m_interactableAnchor");

        string? own = null;
        LoginClient.Instance.RequestAccountLinkCode((code, _) => own = code);
        m_game.RunUntil(() => own is not null);
        foreach (var refused in (string[])[own!, .. Enumerable.Repeat("AAAA-BBBB-CCCC-DDDD", 6)])
        {
            Join(refused, byKey: refused == own);
            Assert.True(IsSaid("That code hasn’t opened anything"));
            m_game.Click("MessageBox/confirm");
        }

        // What was typed stays, even if the screen is closed.
        m_game.Click("LinkDevice_TransferUI/m_back", "OptionsUI/m_linkDeviceButton/m_interactableAnchor");
        Assert.Equal("AAAA-BBBB-CCCC-DDDD", Scene.All<TextField>().Single().Text);

        m_game.Advance(TimeSpan.FromMinutes(11));
        Join((string)other.Rest(AUTH_SERVICE, "prepareAccountLink", ("codeLength", "16"))["code"]!);
        m_game.Click("AuthenticationConflictUI/useNew");
        OpenOptionsFromTitle();

        Assert.Equal((other.ContactID, other.PlayerID), (LoginIDs.CID, m_game.Session.Identity.PlayerHandleID));
        Assert.False(Preferences.Has(PreviousLoginIDs.PREF_NAME));
        m_game.AssertInStep();

        void Join(string code, bool byKey = false)
        {
            var field = Scene.All<TextField>().Single();
            field.Text = code;
            if (byKey)
            {
                Ui.Focus = field.Owner;
                m_game.Press(Key.Enter);
            }
            else
            {
                m_game.Click("LinkDevice_TransferUI/m_applyCodeButton");
            }
            m_game.App.Run(1);
        }
    }

    [Fact]
    public void A_used_link_code_is_not_reported_as_expired_later()
    {
        OpenOptions(withProviders: false);
        m_game.Click("OptionsUI/m_linkDeviceButton/m_interactableAnchor", "LinkDevice_TransferUI/showCode");
        var code = UnitTestHelpers.GetVariable<string>(Scene.All<LinkDeviceCodeDisplay>().Single(), "m_code");
        var other = m_game.Service.NewPlayer();
        Assert.Equal(0, (int)other.Rest(AUTH_SERVICE, "createAccountLink", ("code", code))["status"]!);
        m_game.RunUntil(() => IsSaid("Somebody is in your chair"));

        m_game.Advance(TimeSpan.FromMinutes(11));
        m_game.App.Run(3);
        Assert.Single(Scene.All<MessageBox>(), box => box.IsLive);
    }

    [Fact]
    public void A_deleted_account_leaves_no_file_and_the_next_start_is_a_new_game_without_questions()
    {
        OpenOptions(withProviders: false);
        var (cid, pid, _) = LoginIDs.GetAll();
        m_game.Click("OptionsUI/settingsTab", "OptionsUI/m_musicToggle", "OptionsUI/detailsTab", "OptionsUI/account", "AccountUI/delete");
        Scene.All<TextField>().Single(field => field.Name == "m_inputField").Text = "delete";
        LoginAnalytics.LogEvent(AnalyticsReporting.GOAL_CATEGORY_RESET, "untold");

        m_game.Click("TypeToConfirmUI/m_confirmButtonActive");
        m_game.App.Run(120);

        Assert.True(IsSaid("Your seat has been cleared"));
        Assert.Single(Scene.All<MessageBox>());
        m_game.Restart(logIn: false);
        Assert.DoesNotContain(
            Directory.GetFiles(m_game.Service.Folder, "*", SearchOption.AllDirectories), file => file.Contains(cid) || file.Contains(pid));
        OpenOptions(withProviders: false);
        Assert.True(LoginIDs.HasValidCID && LoginIDs.CID != cid);

        // The next player's analytics must not report what the last one did.
        m_game.App.Run(130);
        var told = m_game.Service.Query(database => database.Table<FlexEventRow>().Select(row => row.EventData).ToList());
        Assert.NotEmpty(told);
        Assert.DoesNotContain(told, data => data.Contains("untold"));
    }

    [Theory]
    [InlineData("Banned", "The account is barred")]
    [InlineData("DeviceBanned", "The account is barred")]
    [InlineData("Disabled", "no longer valid")]
    [InlineData("ProfileDisabled", "no longer valid")]
    [InlineData("CountryBanned", "from where you are")]
    [InlineData("Quarantined", "The login didn’t go through")]
    public void A_refused_login_says_why_and_the_game_does_not_start(string standing, string text)
    {
        new WirePlayer(m_game.Service, Platform.Utility.OS.GetDeviceId()).Rest(AUTH_SERVICE, "setStanding", ("standing", standing));

        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => IsSaid(text));
        m_game.App.Run(2);

        Assert.False(LoginManager.Instance.HasLoggedIn);
    }

    [Fact]
    public void Undoing_a_login_returns_the_device_to_its_old_account_even_after_a_restart()
    {
        m_game.Launch();
        var first = LoginIDs.GetAll();
        LoginClient.Instance.UpdatePreviousIDs();
        var other = new WirePlayer(m_game.Service);
        LoginClient.Instance.ApplyAccountLinkCode((string)other.Rest(AUTH_SERVICE, "prepareAccountLink", ("codeLength", "16"))["code"]!, null);
        m_game.RunUntil(() => LoginIDs.CID == other.ContactID);
        m_game.Restart(logIn: false);

        ClientConfig.Instance.Load(m_game.Service.Address);
        LoginDetails? details = null;
        LoginClient.Instance.OnLogin += ended => details = ended;
        LoginClient.Instance.PreviousIDs.Restore();
        LoginClient.Instance.RevertToPreviousLogin();
        m_game.RunUntil(() => details is not null);

        Assert.Equal((LoginResult.LR_OK, first), (details!.Result, LoginIDs.GetAll()));
    }

    [Theory]
    [InlineData("{")]
    [InlineData("""{"m_contactID":"7"}""")]
    public void A_damaged_backup_of_the_ids_is_ignored(string backup)
    {
        var previous = new PreviousLoginIDs();
        previous.Update("1", "2", "3", [AP_ANON]);
        Preferences.SetText(PreviousLoginIDs.PREF_NAME, backup);

        previous.Restore();

        previous.Retrieve(out var cid, out _, out _);
        Assert.Equal(("1", false), (cid, Preferences.Has(PreviousLoginIDs.PREF_NAME)));
    }

    [Fact]
    public void The_notice_about_a_newer_version_waits_for_the_last_critical_section()
    {
        m_game.Launch();
        var section = new SceneObject("section").Add<VersionCriticalSectionBehaviour>();
        m_game.Service.Publish("versions.txt", "99.0 r1"u8.ToArray());

        m_game.RunUntil(() => LoginManager.Instance.IsClientOutOfDatePending, atMost: 610);
        Assert.False(LoginManager.Instance.IsClientOutOfDate);

        section.Owner.IsActive = false;
        m_game.RunUntil(() => IsSaid("There is a newer edition"));
    }

    [Theory]
    [InlineData(5.5, "5.50")]
    [InlineData(-13, "11.00")]
    [InlineData(14, "14.00")]
    [InlineData(15.75, "-8.25")]
    public void The_offset_from_UTC_stays_within_a_day(double hours, string sent) =>
        Assert.Equal(sent, ClientSocial.FormatUtcOffset(TimeSpan.FromHours(hours)));

    [Theory]
    [InlineData("<ServiceURL> http://127.0.0.1:5/secret/ </ServiceURL>", "http://127.0.0.1:5/secret")]
    [InlineData("<ServiceURL>{service}</ServiceURL>", null)]
    [InlineData("<ServiceURL>http://elsewhere.example/secret</ServiceURL>", null)]
    [InlineData("<ServiceURL>", null)]
    public void The_data_folder_may_name_a_running_service_on_this_machine(string entry, string? address)
    {
        File.WriteAllText(Path.Combine(m_game.Service.Folder, ClientConfig.CLIENT_CONFIG_FILE_NAME), $"<Configuration>{entry}</Configuration>");

        Assert.Equal(address, ClientConfig.FindRunningService(m_game.Service.Folder));
    }

    private static bool IsOffered(string path) => UiDriver.Look().Exists(sight => sight.IsControl && sight.Is(path));

    private static bool IsSaid(string text) => Scene.All<Label>().Exists(label => label.Text.Contains(text));

    private static bool TryClick(string path)
    {
        if (!IsOffered(path))
            return false;
        UiDriver.Click(path);
        return true;
    }

    private void OpenOptions(bool withProviders = true)
    {
        if (withProviders)
            TestAccounts.InstallStandIns();
        m_game.Launch();
        OpenOptionsFromTitle();
    }

    private void OpenOptionsFromTitle()
    {
        m_game.LeaveTitle();
        m_game.Click("ResourcesUI/player", "OptionsUI/detailsTab");
    }

    /// <summary>Presses the button with this caption in a message box.</summary>
    private void Answer(string caption)
    {
        Scene.All<MessageBoxButton>().Last(button => button.Owner.All<Label>().Exists(label => label.Text == caption)).OnClick();
        m_game.App.Run(1);
    }

    private void SayYes()
    {
        UiDriver.Click("MessageBox/confirm");
        m_game.App.Run(1);
    }

    private Dictionary<AuthenProvider, string> Linked()
    {
        Dictionary<AuthenProvider, string>? linked = null;
        Social.Client!.ListAccounts(listed => linked = listed);
        m_game.RunUntil(() => linked is not null);
        return linked!;
    }
}
