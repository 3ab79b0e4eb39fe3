using static MORV.Shared.PlayerHandleResult;

namespace MORV.Tests;

/// <summary>Two real players at one service.</summary>
public sealed class FriendCallsTests : Wire
{
    private const string FRIENDS = "friends.zlfriends", INCOMING = "incomingInvitations", OUTGOING = "outgoingInvitations";

    private readonly FriendWire m_anna, m_bert;

    public FriendCallsTests()
    {
        m_anna = new(Player);
        m_bert = new(Rig.NewPlayer());
    }

    private int Throws => Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);

    [Fact]
    public void A_friendship_begins_and_ends_for_both()
    {
        Assert.Equal(m_bert.ID, m_anna.FindStrangers(3)[0]);
        Assert.Equal(SenderNonExistent, m_anna.Do("acceptInvitation", m_bert.ID));
        Assert.Equal(Success, m_anna.Do("inviteFriend", m_bert.ID));
        Assert.Equal(SenderNonExistent, m_anna.Do("acceptInvitation", m_bert.ID));
        Assert.Equal([m_anna.ID], m_bert.Listed(INCOMING));
        Assert.Equal(1, (int)m_anna.Poll()["friendCount"]!);

        Assert.Equal(Success, m_bert.Do("acceptInvitation", m_anna.ID));
        Assert.Equal([m_bert.ID], m_anna.Listed(FRIENDS));
        Assert.Empty(m_anna.Listed(OUTGOING));
        Assert.Equal(RelationshipAlreadyExists, m_anna.Do("inviteFriend", m_bert.ID));

        m_bert.Do("removeRelationship", m_anna.ID);
        Assert.Empty(m_anna.Listed(FRIENDS));
    }

    [Fact]
    public void A_block_ends_all_other_relationships_and_only_the_blocking_player_can_lift_it()
    {
        Befriend();
        m_anna.Do("blockRelationship", m_bert.ID);
        m_bert.Do("removeRelationship", m_anna.ID);

        Assert.Empty(m_bert.Listed(FRIENDS));
        Assert.DoesNotContain(m_anna.ID, m_bert.FindStrangers(3));
        Assert.Equal(BlockedFriend, m_bert.Do("inviteFriend", m_anna.ID));
        Assert.Equal(BlockedTargetFriend, m_anna.Do("inviteFriend", m_bert.ID));
        Assert.Equal(CannotFriendSelf, m_anna.Do("inviteFriend", m_anna.ID));
        Assert.Equal(SenderNonExistent, m_anna.Do("blockRelationship", "' OR 1 --"));

        m_anna.Do("removeRelationship", m_bert.ID);
        Assert.Equal(Success, m_bert.Do("inviteFriend", m_anna.ID));
    }

    [Fact]
    public void A_player_with_a_full_friends_list_can_neither_invite_nor_accept_but_keeps_invitations()
    {
        m_bert.Do("inviteFriend", m_anna.ID);
        for (var i = 0; i < 3; i++)
            m_anna.InviteStrangers(10);

        Assert.Equal(MaxFriendSlotsReached, m_anna.Do("inviteFriend", m_anna.FindStrangers(1)[0]));
        Assert.Equal(MaxFriendSlotsReached, m_anna.Do("acceptInvitation", m_bert.ID));
        Assert.Equal([m_bert.ID], m_anna.Listed(INCOMING));
    }

    [Fact]
    public void The_numbers_of_pending_invitations_and_of_suggested_players_are_limited()
    {
        Rig.Arrange(Player.ContactID, call =>
        {
            var settings = FriendSettings.Of(call.Session.Loader);
            var friendships = new Friendships(call.Database, settings);
            var inhabitants = call.Transaction.World.Population.All.Take(30).Select(inhabitant => inhabitant.PlayerID).ToList();
            inhabitants.ForEach(id => Assert.Equal(Success, friendships.Invite(id, m_anna.ID, call.UtcNow)));

            // The latest suggestions are kept.
            inhabitants.ForEach(id => friendships.Recommend(m_bert.ID, id, call.UtcNow));
            Assert.Equal(inhabitants.TakeLast(settings.m_maxRecommendations), friendships.OthersOf(m_bert.ID, Relation.Recommended));
        });

        Assert.Equal(MaxInviteSlotsOnTarget, m_bert.Do("inviteFriend", m_anna.ID));
    }

    [Fact]
    public void Repeated_invitations_produce_only_one_message()
    {
        for (var time = 0; time < 3; time++)
        {
            Assert.Equal(Success, m_anna.Do("inviteFriend", m_bert.ID));
            m_anna.Do("removeRelationship", m_bert.ID);
        }

        Assert.Single(m_bert.Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!, letter => (string?)letter["subject"] == "$MAIL_FRIEND");
    }

    [Fact]
    public void A_blocked_player_is_not_suggested_as_a_friend_from_a_provider() => Rig.Arrange(Player.ContactID, call =>
    {
        var friendships = new Friendships(call.Database, FriendSettings.Of(call.Session.Loader));
        friendships.Block(m_bert.ID, m_anna.ID, call.UtcNow);
        Assert.Equal(0, friendships.SetAccountFriends(m_anna.ID, default, [m_bert.ID], call.UtcNow));
    });

    [Fact]
    public void Friends_at_a_provider_are_suggested_to_each_other_until_one_unlinks_it()
    {
        const string provider = "FACEBOOK";
        m_anna.Player.Rest(AUTH_SERVICE, "addAuthenticator", m_anna.Player.SignIn(provider, "test-red"));
        m_bert.Player.Rest(AUTH_SERVICE, "addAuthenticator", m_bert.Player.SignIn(provider, "test-blue"));
        foreach (var player in new[] { m_anna, m_bert })
            player.Ask("setRecommendedSocialFriends", ("authenticator", provider), ("accountIds", "test-red,test-blue"));
        Assert.Equal([m_bert.ID, m_anna.ID], Proposed());

        m_anna.Player.Rest(AUTH_SERVICE, "removeAuthenticator", ("authenticator", provider));
        Assert.Empty(Proposed());

        List<string> Proposed() => [.. new[] { m_anna, m_bert }.SelectMany(player => player.Listed("friends.recommendedSocialFriends"))];
    }

    [Fact]
    public void A_friend_who_only_fights_counts_as_active()
    {
        Befriend();
        Rig.Clock.Advance(TimeSpan.FromMinutes(5));

        m_bert.Player.PollActivities();

        Assert.Equal(Rig.Clock.UtcNow.ToUnixMS(), (long)m_anna.Poll().SelectToken($"{FRIENDS}[0].lastActivityTime")!);
    }

    [Fact]
    public void A_gift_is_sent_once_a_day_and_granted_once()
    {
        Befriend();
        var before = Throws;
        Assert.Single(m_bert.Ask("sendSocialGift")["socialGifts"]!);
        Assert.Empty(m_bert.Ask("sendSocialGift")["socialGifts"]!);

        Assert.Empty(m_anna.Ask("collectPendingGifts", ("playerIds", m_anna.ID))["result"]!);
        Assert.Single(m_anna.Ask("collectPendingGifts")["result"]!);
        Assert.Empty(m_anna.Ask("collectPendingGifts")["result"]!);
        Rig.Clock.Advance(TimeSpan.FromDays(40));
        Assert.True((bool)m_anna.Poll()["hasUndeliveredGifts"]!);
        Ask(null, call: "DeliverSocialGifts");
        Ask(null, call: "DeliverSocialGifts");

        Assert.Equal(before + 1, Throws);
    }

    [Fact]
    public void Sending_is_rewarded_once_a_day_even_if_the_receiver_is_deleted()
    {
        Befriend();
        Assert.Single(m_anna.Ask("sendSocialGift")["socialGifts"]!);
        Rig.Arrange(m_bert.Player.ContactID, call =>
            new FriendDataEraser().Erase(call.Transaction, call.Transaction.Accounts.FindByPlayerID(m_bert.ID)!));
        Befriend();

        Assert.Empty(m_anna.Ask("sendSocialGift")["socialGifts"]!);
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Single(m_anna.Ask("sendSocialGift")["socialGifts"]!);
    }

    [Fact]
    public void A_gift_can_be_collected_only_by_its_receiver_and_only_while_they_are_friends()
    {
        var third = new FriendWire(Rig.NewPlayer());
        Befriend();
        m_bert.Ask("sendSocialGift");
        Assert.Empty(third.Ask("sendSocialGift")["socialGifts"]!);
        Assert.Empty(third.Ask("collectPendingGifts", ("playerIds", m_bert.ID))["result"]!);

        m_anna.Do("removeRelationship", m_bert.ID);
        Assert.Empty(m_anna.Ask("collectPendingGifts")["result"]!);

        // Becoming friends again doesn't allow a second gift on the same day.
        Befriend();
        m_bert.Ask("sendSocialGift");
        Assert.Single(m_anna.Ask("collectPendingGifts")["result"]!);
    }

    [Fact]
    public void Gifts_beyond_the_daily_limit_wait_for_the_next_day()
    {
        m_anna.InviteStrangers(12);
        Rig.Clock.Advance(TimeSpan.FromDays(3));

        Assert.Equal(10, m_anna.Ask("collectPendingGifts")["result"]!.Count());
        Assert.Empty(m_anna.Ask("collectPendingGifts")["result"]!);
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(10, m_anna.Ask("collectPendingGifts")["result"]!.Count());
    }

    [Theory]
    [InlineData("birdie BUTTERWICK", PlayerHandleTaken, null)] // the name of an inhabitant whom nobody has met yet
    [InlineData("a,b <c", PlayerHandleInvalid, "[1,4]")]
    [InlineData("The Admin", PlayerHandleInvalid, "[4-8]")]
    [InlineData("Arsch vom Dienst", PlayerHandleInvalid, "[0-4]")]
    [InlineData("Marschall Mull", Success, null)] // contains a forbidden word, but only within another one
    [InlineData("ab\uFFFE", PlayerHandleInvalid, "[2]")] // not a character at all, so the text can't be normalized
    [InlineData("-.-", RequiresNonSpecialCharacter, null)]
    [InlineData("Twenty-one letters ab", TooLong, null)]
    [InlineData("Jörg O’Neill", Success, null)]
    public void A_name_must_be_unused_and_valid(string name, PlayerHandleResult expected, string? badIndexes)
    {
        var answer = Player.Rest(AUTH_SERVICE, "setAvatarInfoV2", ("playerHandle", name));

        Assert.Equal((expected, badIndexes), ((PlayerHandleResult)(int)answer["status"]!, (string?)answer["badIndexes"]));
        Assert.Equal(expected == Success, (string?)Player.Rest(AUTH_SERVICE, "getMyAvatarInfo")["playerHandle"] == name);
    }

    [Fact]
    public void The_first_name_is_free_of_charge_and_three_more_changes_are_allowed() => Assert.Equal(
        [0, 0, 0, 0, (int)MaxRenamesReached],
        "abcde".Select(name => (int)Player.Rest(AUTH_SERVICE, "setAvatarInfoV2", ("playerHandle", $"{name}"))["status"]!));

    private void Befriend()
    {
        m_anna.Do("inviteFriend", m_bert.ID);
        m_bert.Do("inviteFriend", m_anna.ID);
        Assert.Equal([m_bert.ID], m_anna.Listed(FRIENDS));
    }
}
