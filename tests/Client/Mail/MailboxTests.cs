using Newtonsoft.Json.Linq;
using Platform.Login;
using Platform.Mailbox;
using Platform.MailboxService;
using Platform.Networking;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class MailboxTests : IDisposable
{
    private const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY;

    private readonly GameRig m_game = new();

    private static MORVMailboxManager Mailbox => MORVMailboxManager.Instance!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_alert_for_unread_mail_stays_off_once_viewed_until_the_mailbox_changes()
    {
        m_game.Enter(new HomePhase());
        Mailbox.Init();
        m_game.RunUntil(() => Mailbox.HasMail && IsMarked());

        AlertDispatcher.MarkAlertViewed("AnyUnreadMail");
        AlertDispatcher.Reset();
        Assert.False(IsMarked());

        Mailbox.OnSendersLoaded();
        Assert.True(IsMarked());

        static bool IsMarked() => AlertDispatcher.IsAlertActive("AnyUnreadMail");
    }

    [Fact]
    public void A_message_can_be_read_and_its_attachments_collected()
    {
        OpenInbox();
        Assert.Equal("Welcome", TextOf("InboxMessageDetailsUI/m_titleText"));
        Assert.False(Mailbox.HasUnreadMail);
        var throws = m_game.Session.GetBalance(THROWS);

        m_game.Click("InboxMessageDetailsUI/m_collectButton");
        Assert.Equal(throws + 5, m_game.Session.GetBalance(THROWS));
        Assert.False(Mailbox.HasMail);
        m_game.AssertInStep();

        m_game.Click("InboxUI/m_back");
        Assert.NotNull(UiDriver.Look().Control("HomeUI/play"));
    }

    [Fact]
    public void A_message_from_another_player_shows_who_has_written_it()
    {
        var writer = m_game.Service.NewPlayer();
        var name = m_game.Service.Query(database => Handles.Find(database, writer.PlayerID))!.Name;
        writer.Rest(MAILBOX_SERVICE, "sendMessage", ("recipientAccountIds", m_game.Session.Identity.PlayerHandleID), ("data", "{}"));
        m_game.Enter(new HomePhase());
        Mailbox.Init();
        m_game.RunUntil(() => Mailbox.Mail.Count == 2);

        InboxMessageDetailsUI.OpenUI((OnlineMessage)Mailbox.Mail.Last());

        Assert.Equal($"From the player {name}", TextOf("InboxMessageDetailsUI/m_writerName"));
    }

    [Fact]
    public void The_attachments_of_a_message_count_even_if_the_caller_passes_no_callback()
    {
        OpenInbox();
        CoreManagers.FindManager<IMailboxServiceManager>()!.CollectMailMessage(Mailbox.Mail.Single().Key, onSuccess: null);
        m_game.AssertInStep();
    }

    [Fact]
    public void Only_a_message_that_arrives_while_the_player_is_in_the_hub_has_a_sound_and_only_once()
    {
        var heard = new List<string>();
        Mixer.Played += heard.Add;
        m_game.Enter(new HomePhase());
        m_game.RunUntil(() => Mailbox.HasMail && Mailbox.CheckNewMailOnly, atMost: 25);
        Assert.DoesNotContain("mail", heard);

        m_game.Arrange(call => new Mailbox(call.Transaction, call.PlayerID).Send(new Message { Subject = "new" }));
        m_game.App.Run(30);

        Assert.Equal(2, Mailbox.Mail.Count);
        Assert.Single(heard, "mail");
    }

    [Fact]
    public void A_message_that_arrives_while_another_is_collected_has_a_sound_too()
    {
        OpenInbox();
        m_game.RunUntil(() => Mailbox.CheckNewMailOnly);
        var heard = new List<string>();
        Mixer.Played += heard.Add;
        m_game.Service.Arrange(LoginIDs.CID, call => new Mailbox(call.Transaction, call.PlayerID).Send(new Message { Subject = "new" }));
        var checks = m_game.Web.Count("getMessagesV2");
        m_game.App.ResponseDelay = 1;
        m_game.RunUntil(() => m_game.Web.Count("getMessagesV2") > checks, atMost: 25);

        UiDriver.Click("InboxMessageDetailsUI/m_collectButton");
        m_game.App.Run(25);

        Assert.Single(Mailbox.Mail);
        Assert.Single(heard, "mail");
    }

    [Theory]
    [InlineData(false, 60, true)] // the call never reached the service
    [InlineData(true, 65, false)]
    public void Without_an_answer_a_gift_is_either_in_the_mailbox_or_with_the_player(bool isTaken, int throws, bool hasMail)
    {
        OpenInbox();
        if (isTaken)
            m_game.Web.LoseAnswers("CollectMailMessage", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        else
            ServiceManager.Instance.CSRSimulateDroppedRequestEndpoint = "CollectMailMessage";
        m_game.Click("InboxMessageDetailsUI/m_collectButton");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        m_game.Press(Key.Back);

        m_game.RunUntil(() => m_game.Session.GetBalance(THROWS) == throws && Mailbox.HasMail == hasMail, atMost: 60);
        m_game.AssertInStep();
    }

    [Fact]
    public void Attachments_that_the_game_collects_automatically_are_shown_even_without_an_answer()
    {
        SendUnseen(new(THROWS, 3));
        m_game.Enter(new HomePhase());
        var throws = m_game.Session.GetBalance(THROWS);
        m_game.Web.LoseAnswers("CollectMailMessage", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        Mailbox.Init();
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>, atMost: 25);
        m_game.Click("MessageBox/confirm");

        m_game.RunUntil(() => m_game.Session.GetBalance(THROWS) == throws + 3, atMost: 25);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_message_collected_without_a_connection_does_not_reappear_when_the_connection_is_back()
    {
        OpenInbox();
        m_game.RunUntil(() => Mailbox.CheckNewMailOnly);
        SetOffline(true);
        UiDriver.Click("InboxMessageDetailsUI/m_collectButton");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        m_game.RunUntil(() => !Mailbox.CheckNewMailOnly, atMost: 25);

        SetOffline(false);
        m_game.RunUntil(() => Mailbox.CheckNewMailOnly, atMost: 25);
        Assert.False(Mailbox.HasMail);
        UiDriver.Click("MessageBox/confirm");
        m_game.RunUntil(() => m_game.Session.GetBalance(THROWS) == 65, atMost: 25);
        m_game.App.Run(25);
        Assert.False(Mailbox.HasMail);
        m_game.AssertInStep();

        static void SetOffline(bool value) =>
            ApplicationSettings.Instance.SetValue(WWWSettings.Prefix, WWWSettings.ALWAYS_OFFLINE, value);
    }

    [Fact]
    public void The_contents_of_a_parcel_are_shown_however_small_and_nothing_else_is()
    {
        m_game.Arrange(call => new Mailbox(call.Transaction, call.PlayerID).Send(new Message
        {
            Subject = "parcel",
            Attachments = [GiftAttachmentAdapter.Wrap([new(THROWS, 1), new(Roster.GOLD, 1), new(Roster.GEMS, 1), new("no longer made", 1)])],
        }));
        OpenInbox();
        UiDriver.Click(UiDriver.Look().First(sight => sight.Text == "parcel"));

        SendUnseen(new(THROWS, 3));
        m_game.RunUntil(() => m_game.Session.GetBalance(THROWS) == 63, atMost: 25);
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<RewardsUI>());

        m_game.Click("InboxMessageDetailsUI/m_collectButton", "RewardsUI/m_back");

        SendUnseen(new(THROWS, 3));
        m_game.RunUntil(() => m_game.Session.GetBalance(THROWS) == 67, atMost: 25);
        m_game.Rest();
        Assert.False(UIManager.Instance.IsOpen<RewardsUI>());
    }

    [Fact]
    public void Clearing_the_mailbox_removes_only_messages_that_are_read_and_empty()
    {
        m_game.Arrange(call =>
        {
            var mailbox = new Mailbox(call.Transaction, call.PlayerID);
            mailbox.Send(new Message { Subject = "read" });
            mailbox.Send(new Message { Subject = "unread" });
        });
        OpenInbox();
        m_game.Click("InboxUI/m_clearButton");
        Assert.Equal(3, Mailbox.Mail.Count);
        Assert.StartsWith("There is nothing to clear.", TextOf("TooltipBubble/m_instructionText"));

        UiDriver.Click(UiDriver.Look().First(sight => sight.Text == "read"));
        m_game.Click("InboxUI/m_clearButton");
        Assert.Equal(["$MAIL_WELCOME", "unread"], Mailbox.Mail.Select(message => message.Subject));
        Mailbox.Init();
        m_game.RunUntil(() => Mailbox.HasMail);
        Assert.Equal(2, Mailbox.Mail.Count);
    }

    [Fact]
    public void A_message_without_gifts_is_deleted_after_a_question_and_closes()
    {
        m_game.Arrange(call => new Mailbox(call.Transaction, call.PlayerID).Send(new Message { Subject = "bare" }));
        OpenInbox();
        UiDriver.Click(UiDriver.Look().First(sight => sight.Text == "bare"));

        m_game.Click("InboxMessageDetailsUI/m_deleteButton");
        m_game.Press(Key.Back);
        Assert.Equal(2, Mailbox.Mail.Count);

        m_game.Click("InboxMessageDetailsUI/m_deleteButton", "MessageBox/confirm");
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<InboxMessageDetailsUI>());
        Assert.Equal("$MAIL_WELCOME", Assert.Single(Mailbox.Mail).Subject);
    }

    [Fact]
    public void An_expired_message_leaves_the_list_but_stays_open_and_says_that_its_gifts_are_gone()
    {
        m_game.Arrange(call => new Mailbox(call.Transaction, call.PlayerID).Send(
            new Message { Subject = "brief", Attachments = [GiftAttachmentAdapter.Wrap([new(THROWS, 1)])] }, daysKept: 1));
        OpenInbox();
        Assert.Equal(2, Mailbox.Mail.Count);
        var brief = Mailbox.Mail.Single(message => message.Subject == "brief").Key;
        Assert.True(AlertDispatcher.IsAlertActive("UnreadMailMessage", brief));
        UiDriver.Click(UiDriver.Look().First(sight => sight.Text == "brief"));

        m_game.Advance(TimeSpan.FromHours(20));
        m_game.App.Run(1);
        Assert.StartsWith("Keeps for 3 h", TextOf("InboxMessageDetailsUI/m_timeRemainingText"));
        m_game.Advance(TimeSpan.FromDays(2));
        m_game.RunUntil(() => Mailbox.Mail.Count == 1, atMost: 25);
        Assert.Equal("$MAIL_WELCOME", Mailbox.Mail.Single().Subject);
        Assert.False(AlertDispatcher.IsAlertActive("UnreadMailMessage", brief));

        m_game.Click("InboxMessageDetailsUI/m_collectButton");
        Assert.Equal("The owl has taken this letter back", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm");
        Assert.True(UIManager.Instance.IsOpen<InboxMessageDetailsUI>());
    }

    [Fact]
    public void An_answer_for_the_previous_player_is_dropped()
    {
        Mailbox.PauseMailCheck();
        Mailbox.Init(); // requests the mail
        Mailbox.PauseMailCheck();
        Mailbox.Flush(); // another player logs in
        m_game.App.Run(1);
        Assert.Equal((false, false), (Mailbox.HasMail, Mailbox.CheckNewMailOnly));
    }

    [Fact]
    public void A_message_that_could_not_be_deleted_reappears_even_if_a_download_was_in_progress()
    {
        Mailbox.Init();
        m_game.RunUntil(() => Mailbox.CheckNewMailOnly, atMost: 25);
        Mailbox.AddMessage(new Stubborn(), null);
        Mailbox.PauseMailCheck();
        m_game.App.Run(0.1f);
        Mailbox.ResumeMailCheck(); // requests new mail
        Mailbox.RemoveMessage("stubborn");
        m_game.App.Run(1);
        Assert.False(Mailbox.CheckNewMailOnly);
    }

    [Theory]
    [InlineData("AcceptRequestToJoin", "", typeof(GuildAcceptRequestMessage))]
    [InlineData("Gift", MessageSubjects.ZIGGURAT_START, typeof(ZigguratStartedMailMessage))]
    [InlineData("Gift", "zigguratstart", typeof(CustomerSupportMessage))]
    [InlineData("Gift", MessageSubjects.GUILD_BOSS_WON, typeof(CustomerSupportMessage), "$MAIL_SOW")]
    [InlineData("GuildGift", "", typeof(GuildGiftMessage))]
    [InlineData("items", "subject", typeof(CustomerSupportMessage), "subject")]
    [InlineData("PNContent", "", typeof(PNMessage))]
    [InlineData("unheard of", "", null)]
    [InlineData(null, "text", typeof(CustomerSupportMessage), "text")]
    public void The_first_attachment_determines_the_kind_of_a_message(string? action, string subject, Type? kind, string? shown = null)
    {
        var message = new Message { Key = "k", Subject = subject, Attachments = action is null ? null : [new(action, []), new("GuildGift", [])] };
        var data = Mailbox.MailFactory.ExtractMessageData(message);
        Assert.Equal(kind, data?.GetType());
        if (shown is not null)
            Assert.Equal(shown, data!.Subject);
    }

    [Fact]
    public void A_message_for_the_game_itself_is_executed_and_never_shown()
    {
        List<string> done = [];
        MailboxClient.Instance.AddAutomaticActionHandler("test", attachment =>
        {
            done.Add($"{attachment.JSON![0]["what"]}");
            return done.Count > 1; // fails once
        });
        m_game.Arrange(call => new Mailbox(call.Transaction, call.PlayerID).Send(
            new Message { Category = Message.AUTOMATIC_CATEGORY, Attachments = [new("test", [new JObject { ["what"] = "this" }])] }));
        Mailbox.Init();
        m_game.RunUntil(() => done.Count == 2, atMost: 25);

        m_game.App.Run(12);
        Assert.Equal((2, 1), (done.Count, Mailbox.Mail.Count));
    }

    [Fact]
    public void A_friend_request_is_announced_by_a_message_and_can_be_answered_from_the_mailbox()
    {
        m_game.Enter(new HomePhase());
        var own = LocalPlayerHandle.Current!;
        var asking = new FriendWire(m_game.Service.NewPlayer());
        Assert.Equal(PlayerHandleResult.Success, asking.Do("inviteFriend", own.ID));
        FriendsUI.PollAtOnce();
        Mailbox.Init();
        m_game.RunUntil(() => own.FriendRequestCount == 1 && Mailbox.Mail.Any(message => message.Subject == "$MAIL_FRIEND"));

        var key = "";
        own.LoadUsersByRelationship(LocalPlayerHandle.Relationship.FriendRequest, users =>
        {
            var request = new FriendRequest((IAuthUser)users[0]);
            Mailbox.AddMessage(request, (IAuthUser)users[0]);
            key = request.Key;
        });
        m_game.RunUntil(() => key.Length > 0);
        Mailbox.CollectMessage(key, silent: false);
        m_game.RunUntil(() => own.CurrentFriendCount == 1);
    }

    [Fact]
    public void A_friend_request_stays_in_the_mailbox_while_the_list_of_friends_is_full()
    {
        m_game.Enter(new HomePhase());
        UnitTestHelpers.SetVariable(Mailbox, "m_showFriendRequestsInMailbox", true);
        var asking = new FriendWire(m_game.Service.NewPlayer());
        asking.Do("inviteFriend", LocalPlayerHandle.Current!.ID);
        FriendsUITests.FillFriendsList(m_game);
        FriendsUI.PollAtOnce();
        m_game.RunUntil(() => IsAsked());

        Mailbox.CollectMessage(Mailbox.Mail.OfType<FriendRequest>().Single().Key, silent: false);
        Assert.False(IsAsked());
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>() && IsAsked());
        Assert.Equal([LocalPlayerHandle.Current.ID], asking.Listed("outgoingInvitations"));

        static bool IsAsked() => Mailbox.Mail.OfType<FriendRequest>().Any();
    }

    [Fact]
    public void Each_copy_of_a_notification_has_its_own_placeholders()
    {
        var first = Mailbox.MailFactory.CreatePNMessage("FriendRequest", ("SENDER", "Anna"), ("SENDER", "Berta"))!;
        var second = Mailbox.MailFactory.CreatePNMessage("FriendRequest")!;
        Assert.Equal("""{"SENDER":"Berta"}""", first.GetPushNotificationReplacements());
        Assert.Equal("""{"SENDER":""}""", second.GetPushNotificationReplacements());
    }

    [Fact]
    public void A_notice_can_contain_the_same_gift_twice()
    {
        var notice = Mailbox.MailFactory.CreateCustomerSupportNotice("", "", new("gold", 2), new("dice", 1), new("gold", 3))!;
        Assert.Equal(Mailbox.MsgTextGift.SectionKey, notice.Subject);
        Assert.Equal([new("gold", 5), new("dice", 1)], GiftAttachmentAdapter.GetAttachedGifts(notice));
    }

    private sealed class Stubborn() : MessageData("stubborn", null, null)
    {
        public override void Collect()
        {
        }

        public override void Purge(Action<bool>? onPurged) => onPurged?.Invoke(false);
    }

    /// <summary>Sends a message whose gift the game collects by itself.</summary>
    private void SendUnseen(SKUAmount gift) => m_game.Service.Arrange(LoginIDs.CID, call => new Mailbox(call.Transaction, call.PlayerID).Send(new Message
    {
        Subject = MessageSubjects.ZIGGURAT_START,
        Category = Message.AUTOMATIC_CATEGORY,
        Attachments = [GiftAttachmentAdapter.Wrap([gift])],
    }));

    private void OpenInbox()
    {
        m_game.Enter(new HomePhase());
        Mailbox.Init();
        m_game.RunUntil(() => Mailbox.HasMail);
        m_game.Click("HomeUI/mail");
        Assert.True(Mailbox.HasUnreadMail);
        m_game.Click("InboxUI/open");
    }
}
