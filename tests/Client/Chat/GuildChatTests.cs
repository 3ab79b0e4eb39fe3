using Platform.Chat;
using Platform.Guilds;
using Platform.Login;

namespace MORV.Tests;

/// <summary>The chat of a player's guild, with another real player in it.</summary>
public sealed class GuildChatTests : IDisposable
{
    private readonly GameRig m_game = new();
    private WirePlayer m_friend = null!;

    private static string Channel => GuildManager.Instance.GuildMemberChatChannel!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Chat_lines_arrive_in_both_directions_exactly_as_they_were_written()
    {
        EnterGuild();
        m_game.Click("HomeUI/chat");
        FriendSays("<b>$NAME$</b> {a|b} $5 %t$AMT$");
        m_game.RunUntil(() => Shown().Contains("<b>$NAME$</b> {a|b} $5 %t$AMT$"));

        UiDriver.Find<TextField>("m_chatInputField").Text = "costs $5, [no]";
        m_game.Click("GuildChatUI/m_send");
        Assert.Equal("", UiDriver.Find<TextField>("m_chatInputField").Text);
        m_game.RunUntil(() => Shown().Contains("costs $5, [no]"), atMost: 20);
        Assert.Contains("costs $$5, [no]", FriendHears());
        Assert.Equal(0, MORVChatManager.Instance!.GetUnseenMessageCountForChannel(Channel));
    }

    [Fact]
    public void A_new_line_lights_the_badge_until_it_is_read()
    {
        EnterGuild();
        m_game.Click("HomeUI/chat", "GuildChatUI/m_back");
        Assert.False(BadgeIsLit());

        FriendSays("anybody there?");
        m_game.RunUntil(BadgeIsLit);
        m_game.Click("HomeUI/chat", "GuildChatUI/m_back");
        Assert.False(BadgeIsLit());

        // Still true after a restart.
        m_game.Restart();
        m_game.Enter(new HomePhase());
        m_game.RunUntil(() => GuildManager.Instance.LocalGuildInfo is not null && CurrentMessages().Count > 0);
        Assert.False(BadgeIsLit());
    }

    [Fact]
    public void The_newest_line_is_in_sight_whenever_the_chat_opens()
    {
        EnterGuild();
        for (var i = 0; i < 20; i++)
            FriendSays($"line {i}");
        for (var opened = 0; opened < 3; opened++)
        {
            m_game.Click("HomeUI/chat");
            m_game.RunUntil(() => Shown().Contains("line 19"));
            m_game.App.Run(2);
            Assert.Equal(0, UiDriver.Find<ScrollView>("GuildChatUI/m_scrollRect").Position.Y, 0.01f);
            m_game.Click("GuildChatUI/m_back");
        }
    }

    [Fact]
    public void A_player_can_choose_to_read_hidden_words()
    {
        EnterGuild();
        m_game.Click("HomeUI/chat");
        FriendSays("damn moths");
        m_game.RunUntil(() => Shown().Contains("**** moths"));

        m_game.Click("m_languageFilterToggle");
        Assert.Contains("damn moths", Shown());
    }

    [Theory]
    [InlineData("HomeUI/chat")]
    [InlineData("HomeUI/guild", "GuildUI/chat")]
    public void A_line_that_cannot_be_sent_returns_to_the_input_field_and_a_removed_member_is_told_once(params string[] way)
    {
        EnterGuild();
        m_game.Click(way);
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            new GuildRules(call.Transaction, call.UtcNow).Leave(guild, guild.FindMember(call.PlayerID)!);
        });
        UiDriver.Find<TextField>("m_chatInputField").Text = "hello?";
        UiDriver.Click("GuildChatUI/m_send");
        m_game.RunUntil(() => UiDriver.Find<TextField>("m_chatInputField").Text == "hello?");
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<GuildChatUI>());

        var told = UiDriver.Look().FindAll(sight => sight.Is("MessageBox/m_titleText")).ConvertAll(sight => sight.Text);
        Assert.Single(told, "You aren’t in the guild any more");
    }

    [Theory]
    [InlineData("[Promotion|123|MEMBER,Ann|RANK,OFFICER]", "Ann is now an officer.")]
    [InlineData("[Donated|123|MEMBER,$X${a|AMOUNT,50]", "$X${a gave 50 gold to the guild.")]
    [InlineData("[MemberJoined|123]", null)]
    [InlineData("[Promotion||MEMBER,Ann|RANK,OFFICER]", null)]
    [InlineData("[Promotion|123|MEMBER]", null)]
    [InlineData("[Nothing|123|A,b]", null)]
    [InlineData("[", null)]
    [InlineData("$", null)]
    [InlineData("$GuildWeekComplete=10,2$", null)]
    [InlineData("$GuildWeekComplete=1200,85, Ann$", "The week is over: 1200 chores together. Ann did the most, 85.")]
    [InlineData("$MemberLeaveGuild$", null)]
    [InlineData("$ZigguratStart$", "The Stool Stair is open. Everybody up!")]
    [InlineData("The table is closed for an hour", "The table is closed for an hour")]
    public void Guild_events_are_put_into_words_and_malformed_ones_are_left_out(string line, string? expected)
    {
        EnterGuild();
        m_game.Click("HomeUI/chat");
        m_game.Service.Arrange(LoginIDs.CID, call =>
        {
            var room = ChatRoom.OfChannel(call.Transaction, call.Transaction.Guilds.Of(call.PlayerID)!.MemberChatChannel);
            room.Announce("the beginning");
            room.Announce(line);
            room.Announce("the end");
        });
        m_game.RunUntil(() => Shown().Contains("the end"));
        Assert.Equal(expected is null ? "the beginning" : expected, Shown()[^2]);
    }

    [Fact]
    public void A_new_member_is_announced_once_the_name_is_known()
    {
        EnterGuild();
        m_game.Click("HomeUI/chat");
        var carla = m_game.Service.NewPlayer();
        m_game.Service.Arrange(LoginIDs.CID, call =>
            new GuildRules(call.Transaction, call.UtcNow).Enter(call.Transaction.Guilds.Of(call.PlayerID)!, carla.PlayerID));
        m_game.RunUntil(() => Shown().Contains("Keeper 3 has taken a stool."), atMost: 30);
        m_game.App.Run(12);
        Assert.Single(Shown(), "Keeper 3 has taken a stool.");
    }

    [Fact]
    public void The_chat_continues_by_itself_after_the_service_has_switched_it_off_for_a_while()
    {
        EnterGuild();
        m_game.Click("HomeUI/chat");
        m_game.Web.Answer("getMessages", """{ "status": 222 }""");
        m_game.RunUntil(() => MORVChatManager.Instance!.IsDisabled);
        Assert.Equal(0, MORVChatManager.Instance!.GetRefreshTime(Channel));
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());

        m_game.Web.Answer("getMessages", """{ "status": 0, "messages": [] }""");
        m_game.RunUntil(() => MORVChatManager.Instance!.GetRefreshTime(Channel) > 0, atMost: 70);
        Assert.False(MORVChatManager.Instance!.IsDisabled);
    }

    [Fact]
    public void Chat_errors_are_still_explained_after_a_reload_has_closed_the_last_explanation()
    {
        EnterGuild();
        m_game.Web.Answer("getMessages", """{ "status": 2601 }""");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>(), atMost: 70);
        MORVPersistManager.Instance!.ReloadPlayerData();
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<MessageBox>());
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>(), atMost: 70);
    }

    [Fact]
    public void A_chat_client_that_starts_over_drops_its_pending_calls_and_polling_continues()
    {
        EnterGuild();
        m_game.Click("HomeUI/chat");
        m_game.RunUntil(() => Runnable.TrackedCount(Platform.Chat.Client.RUNNABLE_NAME) > 0, atMost: 70);
        var isAnswered = false;
        Platform.Chat.Client.Instance.GetChannelListing((_, _, _) => isAnswered = true);

        Platform.Chat.Client.Instance.Initialize();
        FriendSays("still there?");
        m_game.RunUntil(() => Shown().Contains("still there?"), atMost: 70);

        Assert.False(isAnswered);
    }

    [Fact]
    public void Private_lines_are_recognised_by_their_tags()
    {
        EnterGuild();
        foreach (var text in (string[])["[TAG=gift] hello", "[TAG=gifts] hello", "[TAG=gift hello", "hello"])
            m_friend.Rest(CHAT_SERVICE, "postMessage", ("messageToPost", text), ("playerId", LocalPlayerHandle.Current!.ID));
        List<Message> lines = [];
        m_game.RunUntil(() =>
        {
            MORVChatManager.Instance!.GetMessagesForChannel("", lines);
            return lines.Count == 4;
        }, atMost: 70);

        MORVChatManager.Instance!.GetPrivateMessagesWithTag("gift", lines);
        Assert.Equal(" hello", MORVChatManager.Instance.RemoveTag(Assert.Single(lines).Text));
        MORVChatManager.Instance.GetPrivateMessagesWithNoTag(lines);
        Assert.Equal("hello", Assert.Single(lines).Text);
    }

    [Fact]
    public void A_message_keeps_its_hash_for_ever() => Assert.Equal(1952507628, ChatManager.GetMessageHash(
        new Message { Text = "hi", CreateTime = new(2026, 12, 21, 4, 32, 2, DateTimeKind.Utc) }));

    private static List<Message> CurrentMessages()
    {
        List<Message> messages = [];
        MORVChatManager.Instance!.GetMessagesForChannel(Channel, messages);
        return messages;
    }

    private static List<string> Shown() =>
    [
        .. Scene.All<GuildChatEntry>().Where(entry => entry.IsLive).OrderBy(entry => entry.Owner.SiblingIndex)
            .Select(entry => Scene.All<LimitTMPCharactersPerLine>().Find(limit => limit.Owner.GetAbove<GuildChatEntry>() == entry)!
                .Owner.Get<Label>()!.Text.Replace('\n', ' ')),
    ];

    private static bool BadgeIsLit() =>
        Scene.All<GuildChatButtonAlert>().Exists(alert => alert.IsLive && alert.Owner.Children.Any(badge => badge.IsActive));

    private void EnterGuild()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_friend = m_game.Service.NewPlayer();
        m_game.Service.Arrange(LoginIDs.CID, call =>
            new GuildRules(call.Transaction, call.UtcNow).Enter(call.Transaction.Guilds.Of(call.PlayerID)!, m_friend.PlayerID));
    }

    private void FriendSays(string text) => Assert.Equal(0, (int)m_friend.Rest(
        CHAT_SERVICE, "postMessage", ("messageToPost", ChatManager.SanitizeMessage(text)), ("chatChannel", Channel))["status"]!);

    private List<string> FriendHears() =>
        [.. m_friend.Rest(CHAT_SERVICE, "getMessages", ("chatChannel", Channel))["messages"]!.Select(line => (string)line["message"]!)];
}
