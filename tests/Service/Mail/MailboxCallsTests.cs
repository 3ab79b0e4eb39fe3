using Newtonsoft.Json.Linq;
using Platform.Mailbox;
using Platform.MailboxService;

namespace MORV.Tests;

public sealed class MailboxCallsTests : Wire
{
    private const string GOLD = AccountingHelpers.GOLD_CURRENCY;

    private int Throws => Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);

    [Fact]
    public void A_gift_is_granted_once_even_if_its_answer_is_lost()
    {
        var welcome = KeyOf("$MAIL_WELCOME");
        var throws = Throws;
        var asked = new CollectMailMessageRequest(welcome);
        Player.Send(MAILBOX_API, asked.EndPoint, asked);
        Player.AskAgain<MORVMailboxResponse>();
        Player.AssertInStep();

        Assert.Equal(throws + 5, Throws);
        Assert.Empty(Mail(Player));
        Ask<MORVMailboxResponse>(asked, MailboxServiceErrorCode.MessageUnreadable);
    }

    [Fact]
    public void Scheduled_messages_arrive_on_time_and_each_only_once()
    {
        Player.Load();
        Assert.Equal(["$MAIL_WELCOME"], Subjects());

        Delete(KeyOf("$MAIL_WELCOME"));
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        Player.Load();
        Assert.Equal(["$MAIL_MAUD"], Subjects());
    }

    [Fact]
    public void Only_items_for_which_the_inventory_was_full_are_sent_as_lost_property()
    {
        Give("ZL-MORV2-RIBBON-RED-RIBBON");
        Player.Load();
        Assert.DoesNotContain("$MAIL_LOST_PROPERTY", Subjects());

        Give(TestContent.Library.Get<InventoryItemTemplate>("gear/rare/tollgate-hood").ProductID, MORVConsts.MAX_GEAR_LIMIT + 1);
        Player.Load();
        Assert.Contains("$MAIL_LOST_PROPERTY", Subjects());
    }

    [Fact]
    public void A_wrong_clock_does_not_lose_any_messages()
    {
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        var maud = KeyOf("$MAIL_MAUD");

        Rig.Clock.Advance(TimeSpan.FromDays(500));
        Delete(maud); // as the game does with expired letters
        Assert.DoesNotContain("$MAIL_MAUD", Subjects());

        Rig.Clock.Advance(TimeSpan.FromDays(-500));
        Assert.Contains("$MAIL_MAUD", Subjects());
    }

    [Fact]
    public void The_attachments_of_an_expired_message_can_be_collected_once_whatever_the_clock_does()
    {
        Rig.Arrange(Player, call => new Mailbox(call.Transaction, call.PlayerID).Send(
            new() { Subject = "late", Attachments = [GiftAttachmentAdapter.Wrap([new(GOLD, 10)])] }, daysKept: 1));
        var key = KeyOf("late");
        Rig.Clock.Advance(TimeSpan.FromDays(2));
        Ask<MORVMailboxResponse>(new CollectMailMessageRequest(key));

        Rig.Clock.Advance(TimeSpan.FromDays(-2));

        Assert.DoesNotContain("late", Subjects());
    }

    [Fact]
    public void Guild_gifts_remain_when_the_player_who_caused_them_deletes_their_account()
    {
        var giver = Rig.NewPlayer();
        Rig.Arrange(Player, call =>
        {
            var mailbox = new Mailbox(call.Transaction, call.PlayerID);
            mailbox.Send(new() { Subject = "a chest", Sender = giver.PlayerID, Attachments = [GiftAttachmentAdapter.Wrap([new(GOLD, 10)])] });
            mailbox.Send(new() { Subject = "a round", Sender = giver.PlayerID, Attachments = [GuildGift.Wrap(GuildGift.MEMBER_REWARDS)] });
            mailbox.Send(new() { Subject = "a word", Sender = giver.PlayerID });
        });

        Rig.Arrange(giver.ContactID, call => call.Transaction.DeletePlayer(call.Account));

        Assert.Equal(["$MAIL_WELCOME", "a chest", "a round"], Subjects());
        Assert.DoesNotContain(giver.PlayerID, Rig.AllRows());
        Ask<MORVMailboxResponse>(new CollectMailMessageRequest(KeyOf("a chest")));
        Ask<MORVMailboxResponse>(new CollectMailMessageRequest(KeyOf("a round")));
    }

    [Fact]
    public void Only_unread_messages_can_be_requested_and_players_can_change_only_their_own()
    {
        var other = Rig.NewPlayer();
        var key = KeyOf("$MAIL_WELCOME");
        foreach (var method in (string[])["getMessage", "deleteMessage", "bulkDelete", "confirmAction"])
            Call(other, method, ("messageKey", key), ("messageKeys", key), ("confirm", "Gift"));
        Call(Player, "bulkDelete", ("messageKeys", "' OR 1=1 --"));

        Assert.Single(Mail(Player, ("showUnreadOnly", "true"), ("markAsRead", "true")));
        Assert.Empty(Mail(Player, ("showUnreadOnly", "true")));
        Assert.Empty(Mail(Player, ("filter", """{"category":"automatic"}""")));
        Assert.Equal(["messageKey"], ((JObject)Assert.Single(Mail(Player, ("include", "messageKey")))).Properties().Select(field => field.Name));

        Call(Player, "confirmAction", ("messageKey", key), ("confirm", "Gift"));
        Assert.True((bool)Mail(Player)[0]["action"]!["consumed"]!["Gift"]!);
    }

    [Fact]
    public void A_player_can_neither_send_gifts_nor_write_in_the_name_of_another()
    {
        using var rig = new ServiceRig(developer: false);
        var anna = rig.NewPlayer();
        var bert = rig.NewPlayer();
        JObject Send(JObject letter, string to) => Call(anna, "sendMessage", ("recipientAccountIds", to), ("data", letter.ToString()));

        Assert.Equal(RestStatus.OK, (int)Send(
            new() { ["sender"] = "somebody", ["subject"] = "$MAIL_WELCOME", ["category"] = Message.AUTOMATIC_CATEGORY }, bert.PlayerID)["status"]!);
        var received = Mail(bert).Last();
        Assert.Equal((anna.PlayerID, ""), ((string?)received["sender"], (string?)received["category"]));

        foreach (var action in (string[])["Gift", "currency", "items", "GuildGift", "logLevel"])
        {
            var letter = new Message { Attachments = [new(action, [new() { [GOLD] = 1000 }])] }.GetJSONBasic();
            Assert.NotEqual(RestStatus.OK, (int)Send(letter, bert.PlayerID)["status"]!);
        }
        Assert.Equal(212, (int)Send([], "nobody")["status"]!);
    }

    [Fact]
    public void Other_players_cannot_fill_up_a_mailbox()
    {
        var sender = Rig.NewPlayer();
        for (var letter = 0; letter < 51; letter++)
            Call(sender, "sendMessage", ("recipientAccountIds", Player.PlayerID), ("data", "{}"));

        Assert.Equal(50, Mail(Player).Count(message => (string?)message["sender"] == sender.PlayerID));
    }

    [Fact]
    public void No_letter_arrives_that_the_game_could_not_read_or_whose_sender_the_player_has_blocked()
    {
        var sender = Rig.NewPlayer();
        var deep = string.Concat(Enumerable.Repeat("""{"a":""", 60)) + 1 + new string('}', 60);
        Send($$$"""{"subject":"deep","action":{"consumed":{"PNContent":false},"PNContent":{{{deep}}}}}""");
        Send("""{"subject":"before"}""");
        Player.Rest(FRIEND_SERVICE, "blockRelationship", ("playerId", sender.PlayerID));
        Send("""{"subject":"after"}""");

        Assert.Equal(["$MAIL_WELCOME", "before"], Subjects());

        void Send(string letter) => Call(sender, "sendMessage", ("recipientAccountIds", Player.PlayerID), ("data", letter));
    }

    [Fact]
    public void A_guild_gift_contains_the_authored_rewards_whatever_the_request_names()
    {
        Rig.Arrange(Player, call => new Mailbox(call.Transaction, call.PlayerID).Send(
            new Message { Attachments = [new("GuildGift", [new() { ["MemberRewards"] = "ZL-MORV2-BASIC-1" }])] }));
        var amber = Session.GetBalance("ZL-MORV2-BASIC-1");
        var answer = Ask<MORVMailboxResponse>(new CollectMailMessageRequest((string?)Mail(Player).Last()["messageKey"]));
        Assert.NotNull(answer.GiftUpdates);
        Assert.Equal(amber, Session.GetBalance("ZL-MORV2-BASIC-1"));
    }

    private static JObject Call(WirePlayer player, string method, params (string, string)[] fields) => player.Rest(MAILBOX_SERVICE, method, fields);

    private static JArray Mail(WirePlayer player, params (string, string)[] fields) => (JArray)Call(player, "getMessagesV2", fields)["result"]!;

    private List<string> Subjects() => [.. Mail(Player).Select(message => (string)message["subject"]!)];

    private string KeyOf(string subject) => (string)Mail(Player).First(message => (string?)message["subject"] == subject)["messageKey"]!;

    private void Delete(string key) => Call(Player, "deleteMessage", ("messageKey", key));
}
