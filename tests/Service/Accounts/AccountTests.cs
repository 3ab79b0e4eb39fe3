using Newtonsoft.Json.Linq;
using Platform.AccountManagement;
using Platform.Guilds;

namespace MORV.Tests;

public sealed class AccountTests : IDisposable
{
    private const string PROVIDER = "FACEBOOK";

    private readonly ServiceRig m_rig = new();

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void A_link_code_brings_one_other_device_to_the_account_and_that_device_can_return_to_its_own()
    {
        var first = new WirePlayer(m_rig);
        var second = new WirePlayer(m_rig);
        var third = new WirePlayer(m_rig);
        var code = CodeOf(first);

        Assert.Equal(RestStatus.ALREADY_LINKED, Status(Show(first, code)));
        Assert.Equal(first.ContactID, (string?)Show(second, $" {code[..8].ToLowerInvariant()}-{code[8..]}")["cid"]);
        Assert.Equal(RestStatus.OK, Status(Show(second, code))); // a retry, as after a lost response
        Assert.Equal(RestStatus.INVALID_LINK_CODE, Status(Show(third, code)));
        m_rig.Restart();

        Assert.Equal(first.ContactID, new WirePlayer(m_rig, second.DeviceID).ContactID);
        Assert.Equal(first.ContactID, (string?)Login(second, ("returnToCid", third.ContactID))["cid"]); // this device never played that account
        Assert.Equal(second.ContactID, (string?)Login(second, ("returnToCid", second.ContactID))["cid"]);
        Assert.Equal(second.ContactID, new WirePlayer(m_rig, second.DeviceID).ContactID);
    }

    [Fact]
    public void A_full_save_refuses_new_players_but_neither_the_others_nor_its_owner()
    {
        var player = new WirePlayer(m_rig);
        for (var others = 1; others < 100; others++)
            Assert.Equal(RestStatus.OK, Status(Login(player, ("deviceId", $"{Guid.NewGuid()}"))));

        Assert.Equal(RestStatus.LOGIN_FAILED, Status(Login(player, ("deviceId", $"{Guid.NewGuid()}"))));
        Assert.Equal(player.ContactID, new WirePlayer(m_rig, player.DeviceID).ContactID);

        var owner = $"{Guid.NewGuid()}";
        File.WriteAllText(Path.Combine(m_rig.Folder, SaveReport.DEVICE_ID_FILE), owner);
        Assert.Equal(RestStatus.OK, Status(Login(player, ("deviceId", owner))));
    }

    [Theory]
    [InlineData(599, RestStatus.OK)]
    [InlineData(600, RestStatus.INVALID_LINK_CODE)]
    [InlineData(-3600, RestStatus.INVALID_LINK_CODE)] // created while the clock was wrong
    public void A_code_is_good_for_ten_minutes(int seconds, int status)
    {
        var code = CodeOf(new(m_rig));
        m_rig.Clock.Advance(TimeSpan.FromSeconds(seconds));

        Assert.Equal(status, Status(Show(new(m_rig), code)));
    }

    [Fact]
    public void A_client_that_guesses_codes_has_to_wait()
    {
        var owner = new WirePlayer(m_rig);
        var guesser = new WirePlayer(m_rig);
        var replaced = CodeOf(owner);
        var code = CodeOf(owner);
        for (var i = 0; i < DeviceLinkCalls.MAX_WRONG_CODES; i++)
            Assert.Equal(RestStatus.INVALID_LINK_CODE, Status(Show(guesser, replaced)));

        Assert.Equal(RestStatus.TOO_MANY_LINK_ATTEMPTS, Status(Show(guesser, code)));
        m_rig.Clock.Advance(DeviceLinkCalls.Lifetime);
        Assert.Equal(RestStatus.OK, Status(Show(guesser, CodeOf(owner))));
    }

    [Fact]
    public void A_provider_account_belongs_to_one_profile_and_logs_in_to_it_until_it_is_unlinked()
    {
        var owner = new WirePlayer(m_rig);
        var other = new WirePlayer(m_rig);
        var red = owner.SignIn(PROVIDER, "test-red");
        var green = owner.SignIn(PROVIDER, "test-green");

        Assert.Equal("AP_FACEBOOK", (string?)owner.Rest(AUTH_SERVICE, "addAuthenticator", red)["authenticators"]![0]!["authenticator"]);
        Assert.Equal(RestStatus.LOGIN_FAILED, Status(owner.Rest(AUTH_SERVICE, "addAuthenticator", green)));
        Assert.Equal(RestStatus.AUTHENTICATOR_IN_USE, Status(other.Rest(AUTH_SERVICE, "replaceAuthenticator", red)));
        Assert.Equal(owner.ContactID, (string?)Login(owner, [.. red, ("deviceId", other.DeviceID), ("cid", other.ContactID)])["cid"]);

        owner.Rest(AUTH_SERVICE, "replaceAuthenticator", green);
        Assert.Equal("test-green", (string?)owner.Rest(AUTH_SERVICE, "listConnectedAuthenticators")["authenticators"]![PROVIDER]);
        owner.Rest(AUTH_SERVICE, "removeAuthenticator", ("authenticator", PROVIDER));
        Assert.Equal(RestStatus.DISABLED_PROFILE, Status(Login(other, [.. green, ("cid", owner.ContactID)])));
        Assert.Equal(RestStatus.INVALID_CID, Status(Login(other, [.. green, ("cid", "nobody")])));
    }

    [Theory]
    [InlineData("FACEBOOK", """{"accountId":"test-red"}""")]
    [InlineData("FACEBOOK", """{"accountId":"TOKEN","token":"another person's"}""")]
    [InlineData("FACEBOOK", """{"accountId":["TOKEN"]}""")]
    [InlineData("GOOGLE", """{"accountId":"TOKEN"}""")] // another provider's
    [InlineData("ANONYMOUS", """{"accountId":"TOKEN"}""")]
    public void Forged_credentials_cannot_be_linked(string authenticator, string credentials)
    {
        var player = new WirePlayer(m_rig);
        var token = (string)JObject.Parse(player.SignIn(PROVIDER, "test-red")[1].Item2)["accountId"]!;

        Assert.Equal(RestStatus.LOGIN_FAILED, Status(player.Rest(
            AUTH_SERVICE, "addAuthenticator", ("authenticator", authenticator), ("authenticatorCredentials", credentials.Replace("TOKEN", token)))));
    }

    [Fact]
    public void The_service_of_an_ordinary_player_offers_no_test_accounts()
    {
        using var rig = new ServiceRig(developer: false);

        Assert.Equal(RestStatus.ERROR, Status(new WirePlayer(rig).Rest(TEST_PROVIDER_SERVICE, "listAccounts")));
    }

    [Theory]
    [InlineData("Banned", RestStatus.ACCOUNT_BANNED, RestStatus.OK)]
    [InlineData("DeviceBanned", RestStatus.DEVICE_BANNED, RestStatus.DEVICE_BANNED)]
    [InlineData("Disabled", RestStatus.DISABLED_CID, RestStatus.OK)]
    [InlineData("ProfileDisabled", RestStatus.DISABLED_PROFILE, RestStatus.OK)]
    [InlineData("CountryBanned", RestStatus.BANNED_COUNTRY, RestStatus.OK)]
    [InlineData("Quarantined", RestStatus.OK, RestStatus.OK)]
    public void A_blocked_account_gets_its_support_id_but_no_session_key(string standing, int status, int statusOfNewGame)
    {
        var player = new WirePlayer(m_rig);
        player.Rest(AUTH_SERVICE, "setStanding", ("standing", standing));

        var answer = Login(player);

        Assert.Equal((status, "S4000001", null), (Status(answer), (string?)answer["supportId"], answer["sessionKey"]));
        Assert.Equal(statusOfNewGame, Status(Login(player, ("reset", "true"))));
    }

    [Fact]
    public void An_account_can_be_deleted_only_with_its_login_details_and_leaves_no_data_behind()
    {
        var player = m_rig.NewPlayer();
        var other = m_rig.NewPlayer();
        player.Rest(AUTH_SERVICE, "addAuthenticator", player.SignIn(PROVIDER, "test-red"));
        player.Rest(AUTH_SERVICE, "registerPushToken", ("pushToken", "a token"));
        player.Rest(LOGGER_SERVICE, "logOpsEvent", ("appId", "MORV"), ("message", "a line"));
        CodeOf(player);
        var founder = new GuildWire(m_rig, player);
        var member = new GuildWire(m_rig, other);
        founder.Create();
        member.Join(founder.GuildID);

        Assert.Equal(AccountManagementServiceErrorCode.RequestDenied, Delete(player, other.DeviceID));
        Assert.Equal(AccountManagementServiceErrorCode.RequestDenied, Delete(player, "short"));
        Assert.Equal(AccountManagementServiceErrorCode.RequestEmpty, Delete(player, []));
        Assert.Equal(AccountManagementServiceErrorCode.None, Delete(player, player.DeviceID));

        Assert.All(
            [player.ContactID, player.ProfileID, player.PlayerID, Secrets.Hash(player.DeviceID), "a token"],
            trace => Assert.DoesNotContain(trace, m_rig.AllRows()));
        Assert.Equal(GuildMemberRole.MASTER, member.Role);
        Assert.Equal(WebResponseCodes.AUTH_FAILED, Status(player.Send(PLAYER_DATA_SERVICE, "InitPlayerData")));
        Assert.Equal(RestStatus.OK, Status(other.Rest(AUTH_SERVICE, "addAuthenticator", other.SignIn(PROVIDER, "test-red"))));
        Assert.DoesNotContain(new WirePlayer(m_rig, player.DeviceID).ContactID, new[] { player.ContactID, other.ContactID });
        other.AssertInStep();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_request_that_was_waiting_during_the_deletion_restores_nothing(bool isGameCall)
    {
        using var isWaiting = new ManualResetEventSlim();
        using var rig = new ServiceRig(adjust: options => options with { BeforeTransaction = isWaiting.Set });
        var player = rig.NewPlayer();
        Task? request = null;

        rig.Arrange(player.ContactID, call =>
        {
            isWaiting.Reset();
            request = Task.Run(() => isGameCall
                ? player.Send(PLAYER_DATA_SERVICE, "InitPlayerData")
                : player.Rest(AUTH_SERVICE, "registerPushToken", ("pushToken", "a token")));
            Assert.True(isWaiting.Wait(TimeSpan.FromMinutes(1))); // by then its key has been checked
            call.Transaction.DeletePlayer(call.Account);
        });
        await request!;

        Assert.DoesNotContain(player.ProfileID, rig.AllRows());
        Assert.Equal(WebResponseCodes.AUTH_FAILED, Status(player.Send(PLAYER_DATA_SERVICE, "InitPlayerData")));
    }

    [Fact]
    public void An_account_of_the_first_release_keeps_its_ids_and_gets_a_handle()
    {
        using var rig = ServiceRig.OnOldSave(Path.GetFileName(
            Directory.GetDirectories(Path.Combine(Repository.Root, "tests/Service/Saves/fixtures")).Order().First()));

        var answer = Login(new(rig, File.ReadAllText(Path.Combine(rig.Folder, SaveReport.DEVICE_ID_FILE)).Trim()));

        Assert.Equal(
            ["1000001", "2000001", "00000001-0000-0000-0000-000000000000", "Keeper"],
            Array.ConvertAll(["cid", "profileId", "playerId", "playerHandle"], key => (string)answer[key]!));
    }

    [Fact]
    public void A_player_without_a_name_gets_a_default_one_in_their_language_until_they_choose_one()
    {
        var player = new WirePlayer(m_rig);
        Assert.Equal("Hüter", NameIn("de_DE"));
        Assert.Equal("Keeper", NameIn("en_GB"));
        player.Load();
        player.Rest(AUTH_SERVICE, "setAvatarInfoV2", ("playerHandle", "Anna"));
        Assert.Equal("Anna", NameIn("de_DE"));

        string NameIn(string locale) => (string)Login(player, ("locale", locale))["playerHandle"]!;
    }

    private static int Status(JObject answer) => (int)answer["status"]!;

    private static string CodeOf(WirePlayer player) => (string)player.Rest(AUTH_SERVICE, "prepareAccountLink", ("codeLength", "16"))["code"]!;

    private static JObject Show(WirePlayer player, string code) => player.Rest(AUTH_SERVICE, "createAccountLink", ("code", code));

    private static JObject Login(WirePlayer player, params (string, string)[] fields) =>
        player.Rest(AUTH_SERVICE, "loginV2", [("deviceId", player.DeviceID), ("authenticator", "ANONYMOUS"), .. fields]);

    private static AccountManagementServiceErrorCode Delete(WirePlayer player, string deviceID) =>
        Delete(player, new Dictionary<string, string> { ["deviceId"] = deviceID, ["authenticator"] = "ANONYMOUS" });

    /// <param name="proof">The fields that prove the account.</param>
    private static AccountManagementServiceErrorCode Delete(WirePlayer player, Dictionary<string, string> proof)
    {
        // This call doesn't go through the request gate, so it has no number.
        player.RequestID = -1;
        var request = new DeleteAccountRequest { AuthDetails = proof };
        return player.Ask<AccountManagementResponse>(ACCOUNT_MANAGEMENT_API, request.EndPoint, request).ErrorCode;
    }
}
