using Platform.Login;
using Platform.Networking;

namespace MORV.Tests;

public sealed class FriendsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    public FriendsUITests() => m_game.Enter(new HomePhase());

    private static LocalPlayerHandle Own => LocalPlayerHandle.Current!;

    public static bool AllCardsAreLoaded() =>
        Scene.All<PublicPlayerDataPanel>().TrueForAll(card => !card.IsLive || !card.IsLoadingPublicData);

    /// <summary>Sends as many invitations as the player may have friends, because each reserves a place.</summary>
    internal static void FillFriendsList(GameRig game) => game.Service.Arrange(LoginIDs.CID, call =>
    {
        var settings = FriendSettings.Of(call.Session.Loader);
        var friendships = new Friendships(call.Database, settings);
        foreach (var inhabitant in call.Transaction.World.Population.All.Take(settings.m_maxFriends))
            friendships.Invite(call.PlayerID, inhabitant.PlayerID, call.UtcNow);
    });

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_inhabitants_card_opens_the_inspector_with_name_avatar_level_and_power()
    {
        m_game.Click("HomeUI/friends", "m_find");
        Search("birdie butterwick");
        m_game.Click("m_card/inspect");
        m_game.RunUntil(AllCardsAreLoaded);

        MORVPublicPlayerData expected = null!;
        m_game.Service.Arrange(LoginIDs.CID, call =>
            expected = call.Transaction.World.Population.PublicDataOf(call.Transaction.World.Population.All[11]));
        Assert.Equal("Birdie Butterwick", TextOf("PlayerInspectorUI/m_playerNameText"));
        Assert.Equal($"{expected.PlayerLevelDisplay}", TextOf("PlayerInspectorUI/m_playerLevelText"));
        Assert.Equal($"{expected.CombatantLibraryPower}", TextOf("PlayerInspectorUI/m_libraryPowerText").Replace(",", ""));
        Assert.Same(
            MORVUserManager.LoadPlayerAvatarLocally(expected.AvatarTID), UiDriver.Find<Image>("PlayerInspectorUI/m_squarePlayerAvatarImage").Sprite);
    }

    [Theory]
    [InlineData("kit krümel")]
    [InlineData("kit crumb")]
    public void An_inhabitant_is_found_by_either_name_and_read_in_the_language_of_the_game(string name)
    {
        AssetFactory.Instance.SetLocalePreference("de-DE");
        m_game.Click("HomeUI/friends", "m_find");
        Search(name, "Kit Krümel");
    }

    [Theory]
    [InlineData(false, "Nobody is called birdie")]
    [InlineData(true, "The game can’t reach its own table")]
    public void While_the_service_cannot_be_reached_no_name_is_reported_as_unknown(bool isOffline, string told)
    {
        m_game.Click("HomeUI/friends", "m_find");
        UiDriver.Find<TextField>("m_playerHandleSearchEntry").Text = "birdie";
        ApplicationSettings.Instance.SetValue(WWWSettings.Prefix, WWWSettings.ALWAYS_OFFLINE, isOffline);
        UiDriver.Click("m_playerHandleSearchButton");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        ApplicationSettings.Instance.SetValue(WWWSettings.Prefix, WWWSettings.ALWAYS_OFFLINE, false);
        Assert.Equal(told, Labels.TextOf("MessageBox/m_titleText"));
    }

    [Fact]
    public void A_click_on_a_name_chooses_its_player()
    {
        m_game.Click("HomeUI/friends", "m_tabs/Find");
        m_game.RunUntil(() => Scene.All<FriendEntry>().Count(entry => entry.IsLive) > 1 && AllCardsAreLoaded());
        var name = UiDriver.Look().Where(sight => sight.Is("FriendEntry/m_playerNameText")).ElementAt(1);

        UiDriver.Click(name);
        m_game.App.Run(0.1f);

        Assert.Equal(name.Text, TextOf("m_card/m_playerNameText"));
    }

    [Fact]
    public void Invited_strangers_become_friends_and_their_gifts_arrive_even_if_an_answer_is_lost()
    {
        m_game.Click("HomeUI/friends", "m_tabs/Find");
        for (var i = 0; i < 4; i++)
        {
            m_game.RunUntil(() => Scene.All<FriendEntry>().Exists(entry => entry.IsLive && Own.HasRecommendedFriend(entry.User)));
            var stranger = Scene.All<FriendEntry>().First(entry => entry.IsLive && Own.HasRecommendedFriend(entry.User)).User;
            Search(stranger.UserName!);
            m_game.Click("m_invite");
            Assert.True(Own.HasPendingFriend(stranger));
        }
        m_game.Advance(TimeSpan.FromDays(2));
        m_game.Click("FriendsUI/m_back", "HomeUI/friends");
        m_game.RunUntil(() => FriendManager.Instance.CanCollectSocialGifts);
        var before = Throws();
        var waiting = Own.SocialGifts.Values.Sum(names => names.Count);

        m_game.Click("m_send/m_interactableAnchor");
        m_game.RunUntil(() => Throws() == before + 1);
        m_game.Web.LoseAnswers("collectPendingGifts", 1);
        m_game.Click("m_collect/m_interactableAnchor");
        m_game.RunUntil(() => Throws() == before + 1 + waiting, atMost: 60);

        Assert.False(FriendManager.Instance.CanSendSocialGifts);
        m_game.Settle();
        m_game.AssertInStep();

        int Throws() => m_game.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
    }

    [Fact]
    public void An_invitation_takes_a_place_until_it_is_withdrawn()
    {
        m_game.Click("HomeUI/friends", "m_tabs/Find");
        Search("birdie butterwick");
        m_game.Click("m_invite");
        Assert.Equal(1, Own.OverallFriendCount);
        Assert.Equal("0 of 30 stools taken, 1 promised", TextOf("FriendsUI/m_count"));
        m_game.Click("m_withdraw");
        Assert.Equal(0, Own.OverallFriendCount);
        Assert.Equal("0 of 30 stools taken", TextOf("FriendsUI/m_count"));
    }

    [Fact]
    public void Invited_strangers_stay_in_the_list_and_can_be_invited_again_after_the_invitation_is_withdrawn()
    {
        m_game.Click("HomeUI/friends", "m_tabs/Find");
        m_game.RunUntil(() => Rows().Count > 2);
        var invited = Rows().Take(2).Select(row => row.User).ToList();
        foreach (var user in invited)
        {
            Choose(user);
            m_game.Click("m_invite");
        }
        m_game.Click("m_withdraw");
        Assert.Empty(invited.Except(Rows().Select(row => row.User)));
        Choose(invited[0]);
        m_game.Click("m_withdraw", "m_invite");
        Assert.Equal((true, false), (Own.HasPendingFriend(invited[0]), Own.HasPendingFriend(invited[1])));

        void Choose(IAuthUser user) =>
            Rows().Single(row => row.User == user).Owner.All<Button>().Single(button => button.Owner.Name == "choose").Click();
    }

    [Fact]
    public void The_invitation_of_a_real_player_can_be_accepted_and_the_player_can_be_blocked_and_unblocked()
    {
        var other = new FriendWire(m_game.Service.NewPlayer());
        other.Do("inviteFriend", Own.ID);

        m_game.Click("HomeUI/friends", "m_tabs/Requests", "m_accept");
        m_game.RunUntil(() => !LocalPlayerHandle.PauseRelationshipPolling.IsPaused);
        Assert.Equal([Own.ID], other.Listed("friends.zlfriends"));

        m_game.Click("m_tabs/Friends", "m_block", "MessageBox/confirm", "FriendsUI/m_back");
        Assert.Empty(other.Listed("friends.zlfriends"));

        FriendManager.Instance.BlockUsers();
        m_game.Click("m_unblock");
        m_game.RunUntil(() => !LocalPlayerHandle.PauseRelationshipPolling.IsPaused);
        Assert.Equal(PlayerHandleResult.Success, other.Do("inviteFriend", Own.ID));
    }

    [Fact]
    public void An_invitation_waits_while_the_list_of_friends_is_full()
    {
        var other = new FriendWire(m_game.Service.NewPlayer());
        other.Do("inviteFriend", Own.ID);
        FillFriendsList(m_game);
        m_game.Click("HomeUI/friends", "m_tabs/Requests");
        m_game.RunUntil(() => Own.OverallFriendCount == 30);

        m_game.Click("m_accept");
        m_game.Settle();

        Assert.Equal([Own.ID], other.Listed("outgoingInvitations"));
    }

    [Fact]
    public void A_confirmation_applies_to_the_player_who_was_on_the_card_when_it_opened()
    {
        m_game.Click("HomeUI/friends", "m_tabs/Find");
        m_game.RunUntil(() => Rows().Count > 2);
        var next = Rows()[^1].User;
        Search("birdie butterwick");
        var asked = Social.Client!.TryGetUserByName("birdie butterwick");
        m_game.Click("m_block");

        Scene.All<FriendCard>().Single(card => card.IsLive).Show(next);
        m_game.Click("MessageBox/confirm");

        Assert.Equal((true, false), (Own.HasBlockedUser(asked), Own.HasBlockedUser(next)));
    }

    [Fact]
    public void Strangers_have_a_name_and_a_face_at_once_and_in_the_inspector_their_guild_after_the_next_poll()
    {
        m_game.Click("HomeUI/friends", "m_tabs/Find");
        m_game.RunUntil(() => Scene.All<FriendEntry>().Exists(entry => entry.IsLive));
        m_game.RunUntil(AllCardsAreLoaded, atMost: 2);

        string member = "", guild = "";
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var friends = GuildSimulation.BringUpToDate(call.Transaction).All.Find(guild => guild.Row.Name == "Friends of Gerald")!;
            member = friends.Master!.PlayerID;
            guild = friends.Row.Name;
        });
        PlayerInspectorUI.OpenUI(member);
        m_game.RunUntil(() => Shows("m_playerNameText"), atMost: 2);
        Assert.False(Shows("m_guildNameText"));
        m_game.RunUntil(() => Shows("m_guildNameText"), atMost: 2 + PublicPlayerInfoManager.POLL_TIME_SECONDS);
        Assert.Equal(guild, TextOf("PlayerInspectorUI/m_guildNameText"));

        static bool Shows(string label) => Scene.All<Label>().Exists(one => one.IsLive && one.Owner.Name == label && one.Owner.GetAbove<PlayerInspectorUI>() is not null);
    }

    [Fact]
    public void After_a_friend_is_removed_the_card_shows_the_next_one_in_the_list()
    {
        new FriendsShot().Show(m_game);
        var rows = Rows();
        Assert.Equal([true, false], rows.Select(row => row.User.PlayerHandle!.State == SocialUserState.Online).Distinct()); // those who are online come first
        rows[^2].Owner.All<Button>().Single(button => button.Owner.Name == "choose").Click();
        var next = rows[^1].User;
        m_game.Click("m_card/m_unfriend", "MessageBox/confirm");
        m_game.RunUntil(() => Rows().Count == rows.Count - 1);
        m_game.Rest();
        Assert.Equal(next.ID, Scene.All<FriendCard>().Single(card => card.IsLive).Owner.GetBelow<PublicPlayerDataPanel>()!.PlayerPublicData?.PlayerHandleID);
    }

    [Fact]
    public void Without_friends_Space_opens_the_search_and_says_nothing_about_gifts()
    {
        new FriendsNoneShot().Show(m_game);
        m_game.Press(Key.Space);
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
        Assert.True(Scene.All<FriendSearchDialog>().Single().IsLive);
    }

    private static List<FriendEntry> Rows() => [.. Scene.All<FriendEntry>().Where(row => row.IsLive).OrderBy(row => row.Owner.SiblingIndex)];

    /// <param name="reads">The name on the card of the player who is found, or null if it is the name that was typed.</param>
    private void Search(string name, string? reads = null)
    {
        UiDriver.Find<TextField>("m_playerHandleSearchEntry").Text = name;
        m_game.Click("m_playerHandleSearchButton");
        m_game.RunUntil(() => AllCardsAreLoaded() && TextOf("m_card/m_playerNameText").Equals(reads ?? name, StringComparison.OrdinalIgnoreCase));
    }
}
