using Newtonsoft.Json.Linq;
using Platform.Login;
using static MORV.Shared.PlayerHandleResult;

namespace MORV.Tests;

public sealed class PlayerHandleTests : IDisposable
{
    private const string POLL = "getRelationships";

    private readonly GameRig m_game = new();

    public PlayerHandleTests() => m_game.RunUntil(() => LocalPlayerHandle.WaitingForFriends is null);

    private static LocalPlayerHandle Own => LocalPlayerHandle.Current!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_refused_block_restores_all_five_relationships()
    {
        var user = ListEverywhere("nobody");

        var status = Await(done =>
        {
            Own.BlockUser(user, done);
            Assert.Equal(["blocked"], RelationsWith(user));
        });

        Assert.Equal(SenderNonExistent, status);
        Assert.Equal(["friend", "has invited", "is invited", "recommended", "account friend"], RelationsWith(user));
        Assert.Equal(2, Own.OverallFriendCount);
        Assert.False(LocalPlayerHandle.PauseRelationshipPolling.IsPaused);
    }

    [Fact]
    public void Inviting_a_player_who_has_sent_an_invitation_accepts_it_and_an_expired_one_stays_gone()
    {
        var user = ListEverywhere("nobody");

        Assert.Equal(SenderNonExistent, Await(done => Own.SendFriendRequest(user, done)));

        Assert.False(Own.HasFriendRequest(user));
        Assert.Equal((0, 1), (m_game.Web.Count("inviteFriend"), m_game.Web.Count("acceptInvitation")));
    }

    [Fact]
    public void An_answer_during_a_pause_is_requested_again_and_unchanged_lists_raise_no_event()
    {
        var polls = m_game.Web.Count(POLL);
        var events = 0;
        var requestEvents = 0;
        LocalPlayerHandle.OnFriendListUpdated += () => events++;
        LocalPlayerHandle.OnFriendStatsUpdated += () => events++;
        LocalPlayerHandle.OnGiftStatsUpdated += () => events++;
        LocalPlayerHandle.OnFriendRequestsUpdated += () => requestEvents++;
        new FriendWire(m_game.Service.NewPlayer()).Do("inviteFriend", Own.ID);

        FriendsUI.PollAtOnce();
        LocalPlayerHandle.RelationshipPollingPause(true);
        LocalPlayerHandle.RelationshipPollingPause(true);
        m_game.App.Run(2);
        Assert.Equal((polls + 1, 0, 0), (m_game.Web.Count(POLL), events, requestEvents));

        LocalPlayerHandle.RelationshipPollingPause(false);
        m_game.RunUntil(() => requestEvents > 0);
        Assert.Equal((polls + 2, 0, 1), (m_game.Web.Count(POLL), events, requestEvents));
    }

    [Fact]
    public void Strangers_who_have_long_been_away_are_removed_and_one_of_them_can_be_restored()
    {
        IAuthUser[]? found = null;
        Own.FindRecommendedFriends(includeAlreadyRecommended: false, 12, users => found = [.. users!.Cast<IAuthUser>()]);
        m_game.RunUntil(() => found is not null);
        var away = found!.ToLookup(user => m_game.Service.Clock.GetUtcNow() - user.PlayerHandle!.LastActivityTime >= TimeSpan.FromHours(15));

        Own.CullRecommendedFriends(inactiveHours: 15);
        m_game.RunUntil(() => !LocalPlayerHandle.PauseRelationshipPolling.IsPaused);
        FriendsUI.PollAtOnce();
        m_game.App.Run(1);

        Assert.Equal(away[false], found!.Where(Own.HasRecommendedFriend));
        Assert.Equal(Success, Await(done => Own.AddRecommendation(away[true].First(), done)));
    }

    [Fact]
    public void A_friend_with_a_provider_is_proposed_until_they_are_blocked()
    {
        const AuthenProvider provider = AuthenProvider.AP_FACEBOOK;
        var other = m_game.Service.NewPlayer();
        other.Rest(AUTH_SERVICE, "addAuthenticator", other.SignIn("FACEBOOK", "test-blue"));
        m_game.Restart(logIn: false);
        TestAccounts.InstallStandIns();
        m_game.Launch();
        m_game.LeaveTitle();
        m_game.Click("ResourcesUI/player", "OptionsUI/detailsTab");
        LoginTests.SignIn(m_game, "network", "test-red");

        m_game.RunUntil(() => Own.HasAccountFriend(Social.Client!.TryGetUser(other.PlayerID), provider));
        var friend = Social.Client!.TryGetUser(other.PlayerID);
        FriendsUI.PollAtOnce();
        m_game.App.Run(1);
        Assert.True(Own.HasAccountFriend(friend, provider));

        Assert.Equal(Success, Await(done => Own.BlockUser(friend, done)));
        FriendsUI.PollAtOnce();
        m_game.App.Run(1);
        Assert.False(Own.HasAccountFriend(friend, provider));
    }

    [Fact]
    public void A_name_is_checked_locally_and_then_by_the_service_and_the_handle_follows()
    {
        foreach (var name in new[] { "   ", "a__b", "a  b" })
            Assert.Equal(PlayerHandleInvalid, Await(done => LocalPlayerHandle.SetPlayerHandle(name, null, done, null)));
        Assert.Equal(0, m_game.Web.Count("setAvatarInfoV2"));

        LocalPlayerHandle.FilterDetail detail = default;
        Assert.Equal(PlayerHandleInvalid, Await(done => LocalPlayerHandle.SetPlayerHandle(" <<<ab>", null, done, why => detail = why)));
        Assert.Equal([(0, 2), (5, 5)], detail.BadIndexes!);

        var key = MORVUserManager.Instance!.GetDefaultAvatarIconKey();
        Assert.Equal(Success, Await(done => LocalPlayerHandle.SetPlayerHandle(" Anna B ", key, done, null)));
        Assert.Equal(("Anna B", false, key), (Own.UserName, Own.IsAutoGenerated, Own.FindAvatarKey()));
    }

    [Fact]
    public void Two_loads_of_one_player_share_a_request_and_their_picture_comes_from_the_service()
    {
        List<IAuthUser> users = [];
        var asked = m_game.Web.Count("getAvatarInfo");
        for (var i = 0; i < 2; i++)
            Social.Client!.LoadUsersByHandleName(["Kit Crumb"], found => users.Add((IAuthUser)found!.Single()));
        m_game.RunUntil(() => users.Count == 2);
        Assert.Equal(asked + 1, m_game.Web.Count("getAvatarInfo"));

        Texture? picture = null;
        UserManager.Instance.LoadImage(users[0], loaded => picture = loaded);
        m_game.RunUntil(() => picture is not null);
        Assert.Same(users[1].Image, picture);
    }

    [Fact]
    public void A_picture_is_never_read_from_a_file_of_this_machine()
    {
        var file = new Uri(Path.Combine(Repository.Art, "art/heroes/button.png"));
        var handle = PlayerHandle.CreateFromJSON(new() { ["playerId"] = "other", ["zlAvatarImageUrl"] = file.AbsoluteUri })!;

        Texture? picture = null;
        UserManager.Instance.LoadImage(new ClientUser(handle), loaded => picture = loaded);
        m_game.RunUntil(() => picture is not null);

        Assert.Same(UserManager.Instance.DefaultProfileIcon, picture);
    }

    [Theory]
    [InlineData("AP_FACEBOOK", "Active", PlayerHandle.AvatarStatus.Disabled)]
    [InlineData("AP_FENDROLAN", "Banned", PlayerHandle.AvatarStatus.Banned)]
    [InlineData("FACEBOOK", "Active", PlayerHandle.AvatarStatus.Active)] // no such enum member, so the entry is skipped
    [InlineData("9", "Active", PlayerHandle.AvatarStatus.Active)]
    public void The_catalogue_picture_is_active_unless_another_one_is(string provider, string status, PlayerHandle.AvatarStatus expected)
    {
        var entry = new JObject { ["authenticator"] = provider, ["avatarImageStatus"] = status };
        var handle = PlayerHandle.CreateFromJSON(
            new() { ["playerId"] = "other", ["zlAvatarImageUrl"] = "x", ["authenticators"] = new JArray(entry) })!;

        Assert.Equal(expected, handle.GetAvatarStatus(AuthenProvider.AP_FENDROLAN));
    }

    private static IEnumerable<string> RelationsWith(IAuthUser user)
    {
        (string Name, bool Holds)[] relations =
        [
            ("blocked", Own.HasBlockedUser(user)),
            ("friend", Own.HasFriend(user)),
            ("has invited", Own.HasFriendRequest(user)),
            ("is invited", Own.HasPendingFriend(user)),
            ("recommended", Own.HasRecommendedFriend(user)),
            ("account friend", Own.HasAccountFriend(user, AuthenProvider.AP_FACEBOOK)),
        ];
        return relations.Where(relation => relation.Holds).Select(relation => relation.Name);
    }

    /// <summary>Adds a player whom the service doesn't know to every list except that of blocked players.</summary>
    private ClientUser ListEverywhere(string id)
    {
        var list = new JArray(new JObject { ["playerId"] = id, ["recommendedByAuthenticators"] = "nonsense,AP_FACEBOOK" });
        JObject friends = new() { ["zlfriends"] = list, ["recommendedStrangers"] = list };
        JObject root = new() { ["friendCount"] = 2, ["incomingInvitations"] = list, ["outgoingInvitations"] = list, ["friends"] = friends };
        Own.SubmittedAccountFriends = true;
        Own.ParseRelationships(root);

        // A provider's friends are recommended in a response of their own, not with the poll.
        Own.ParseAccountFriends(new() { ["recommendedSocialFriends"] = list });
        m_game.RunUntil(() => Social.Client!.TryGetUser(id) is not null);
        return Social.Client!.TryGetUser(id)!;
    }

    private PlayerHandleResult Await(Action<LocalPlayerHandle.RequestCallback> request)
    {
        PlayerHandleResult? result = null;
        request(status => result = status);
        m_game.RunUntil(() => result is not null);
        return result!.Value;
    }
}
