using Newtonsoft.Json.Linq;
using Platform.Chat;
using Platform.Guilds;

namespace MORV.Tests;

/// <summary>Real players in the channels of a guild.</summary>
public sealed class ChatCallsTests : IDisposable
{
    private readonly ServiceRig m_rig = new(developer: false);
    private readonly GuildWire m_anna, m_bert, m_outsider;
    private readonly string m_channel;

    public ChatCallsTests()
    {
        m_anna = new(m_rig);
        m_bert = new(m_rig);
        m_outsider = new(m_rig);
        m_anna.Create();
        m_bert.Join(m_anna.GuildID);
        m_channel = m_anna.Guild!.MemberChatChannel;
    }

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void Members_can_read_each_other_and_an_outsider_can_neither_read_nor_write()
    {
        var officers = m_anna.Guild!.OfficerChatChannel;
        Assert.Equal(ChatError.SUCCESS, Say(m_anna, m_channel, "hello"));
        Assert.Equal(ChatError.SUCCESS, Say(m_anna, officers, "secret"));

        var line = Assert.Single(Read(m_bert, m_channel), line => (string?)line["playerId"] == m_anna.ID);
        Assert.Equal(("hello", "Approved"), ((string?)line["message"], (string?)line["status"]));
        Assert.Equal(ChatError.NOT_CHANNEL_MEMBER, Say(m_bert, officers, "psst"));
        Assert.Equal(ChatError.NOT_CHANNEL_MEMBER, StatusOf(Ask(m_bert, "getMessages", ("chatChannel", officers))));
        Assert.Equal(ChatError.NOT_CHANNEL_MEMBER, Say(m_outsider, m_channel, "hello"));
        Assert.Equal(ChatError.NOT_CHANNEL_MEMBER, StatusOf(Ask(m_outsider, "getMessages", ("chatChannel", m_channel))));
        Assert.Equal([m_channel], Ask(m_bert, "listChannels")["privateChannels"]!.Select(channel => (string?)channel["channel"]));
    }

    [Theory]
    [InlineData("<b>$NAME$</b> {a|b} $$5$$ %t$AMT$")]
    [InlineData("[Promotion|1|MEMBER,Anna|RANK,MASTER]")]
    [InlineData("$MemberLeaveGuild|1$")]
    [InlineData("'); DROP TABLE chat; --")]
    [InlineData("你好，世界 שלום 🦋🦋 e\u0301")]
    public void Every_chat_line_arrives_exactly_as_it_was_written(string text)
    {
        Say(m_anna, m_channel, text);

        var line = Read(m_bert, m_channel).Last();
        Assert.Equal(text, ((string)line["message"]!).Replace("$$", "$"));
        Assert.Equal((m_anna.ID, "false"), ((string?)line["playerId"], (string?)line["systemMessage"]));
    }

    [Fact]
    public void A_player_cannot_write_as_the_service_or_send_overlong_lines()
    {
        var before = Read(m_bert, m_channel).Count;
        Assert.NotEqual(ChatError.SUCCESS, StatusOf(Ask(
            m_anna, "postMessage", ("messageToPost", "[Promotion|1|MEMBER,Anna|RANK,MASTER]"), ("systemMessage", "true"), ("chatChannel", m_channel))));
        Assert.Equal(ChatError.MISSING_REQUIRED_PARAMETER, Say(m_anna, m_channel, " \n\t "));
        Assert.Equal(ChatError.MESSAGE_TOO_LONG, Say(m_anna, m_channel, new('a', 10_000)));
        Assert.Equal(ChatError.SUCCESS, Say(m_anna, m_channel, new('$', 200)));
        Assert.Equal(before + 1, Read(m_bert, m_channel).Count);
    }

    [Fact]
    public void Rude_words_are_hidden_for_players_who_want_that_and_the_worst_ones_for_everybody()
    {
        Say(m_anna, m_channel, "Damn, a classic $5 moth");
        Say(m_anna, m_channel, "go die");

        var lines = Read(m_bert, m_channel, ("excludeUnfilteredMessages", "false")).TakeLast(2).ToList();
        Assert.Equal(("****, a classic $$5 moth", "Damn, a classic $5 moth"), ((string?)lines[0]["message"], (string?)lines[0]["messageUnfiltered"]));
        Assert.Equal(("******", "Moderated", null), ((string?)lines[1]["message"], (string?)lines[1]["status"], (string?)lines[1]["messageUnfiltered"]));
    }

    [Fact]
    public void The_rude_words_depend_on_the_language_of_the_reader()
    {
        Say(m_anna, m_channel, "Das Ass ist dick.");
        Assert.Equal("Das *** ist ****.", (string?)Read(m_bert, m_channel)[^1]["message"]);
        Assert.Equal("Das Ass ist dick.", (string?)Read(m_bert, m_channel, ("locale", "de_DE"))[^1]["message"]);
        Say(m_anna, m_channel, "ARSCHLÖCHER, alle Ärsche!");
        Assert.Equal("***********, alle ******!", (string?)Read(m_bert, m_channel, ("locale", "de_DE"))[^1]["message"]);
        Say(m_anna, m_channel, "Verfickter Scheißdreck, alle Arschlo\u0308cher! Marsch durch den Barschteich!");
        Assert.Equal("********** ***********, alle ************! Marsch durch den Barschteich!", (string?)Read(m_bert, m_channel)[^1]["message"]);
    }

    [Fact]
    public void Only_new_lines_are_sent_and_if_there_are_too_many_the_newest()
    {
        for (var i = 0; i < 40; i++)
            Say(m_anna, m_channel, $"line {i}");
        var all = Read(m_bert, m_channel);
        var thirty = Read(m_bert, m_channel, ("maxMessageCount", "30"));
        Assert.Equal(all.TakeLast(30).Select(line => (string?)line["message"]), thirty.Select(line => (string?)line["message"]));

        var last = (string)all.Last()["createTime"]!;
        Assert.Empty(Read(m_bert, m_channel, ("channelLastSeenTime", last)));
        Say(m_anna, m_channel, "one more");
        Assert.Equal("one more", Assert.Single(Read(m_bert, m_channel, ("channelLastSeenTime", last)))["message"]);
    }

    [Fact]
    public void A_private_line_reaches_its_recipient_unless_one_player_has_blocked_the_other()
    {
        Assert.Equal(ChatError.SUCCESS, Tell(m_anna, m_bert.ID, "psst"));
        Assert.Equal(ChatError.CANNOT_SEND_TO_SELF, Tell(m_anna, m_anna.ID, "psst"));
        Assert.Equal(ChatError.MISSING_REQUIRED_PARAMETER, Tell(m_anna, "nobody", "psst"));

        var told = Assert.Single(Ask(m_bert, "getMessages", ("tellLastSeenTime", "0"))["messages"]!);
        Assert.Equal(("psst", "", m_anna.ID), ((string?)told["message"], (string?)told["channelName"], (string?)told["playerId"]));
        Assert.Empty(Ask(m_outsider, "getMessages", ("tellLastSeenTime", "0"))["messages"]!);
        var own = Assert.Single(Ask(m_anna, "getMyTells", ("startTime", "0"))["messages"]!);
        Assert.Equal(("psst", m_bert.ID), ((string?)own["messageSent"], (string?)own["recipient"]!["playerId"]));

        m_bert.Player.Rest(FRIEND_SERVICE, "blockRelationship", ("playerId", m_anna.ID));
        Assert.Equal(ChatError.TARGET_BLOCKED, Tell(m_anna, m_bert.ID, "psst"));
    }

    [Fact]
    public void A_flood_of_private_lines_leaves_the_newest_and_displaces_nobody_elses()
    {
        var kept = new ChatSettings().m_mostPrivateMessages;
        Tell(m_outsider, m_bert.ID, "before the flood");
        Tell(m_anna, m_outsider.ID, "to somebody else");
        for (var i = 1; i <= kept + 5; i++)
        {
            m_rig.Clock.Advance(TimeSpan.FromMilliseconds(1));
            Tell(m_anna, m_bert.ID, $"{i}");
            Say(m_anna, m_channel, $"{i}");
        }

        Assert.Equal(["before the flood", .. Enumerable.Range(6, kept).Select(i => $"{i}")], ToldTo(m_bert));
        Assert.Equal(["to somebody else"], ToldTo(m_outsider));
        Assert.Equal(kept + 5, Read(m_bert, m_channel).Count(line => (string?)line["playerId"] == m_anna.ID));

        static IEnumerable<string?> ToldTo(GuildWire player) =>
            Ask(player, "getMessages", ("tellLastSeenTime", "0"))["messages"]!.Select(line => (string?)line["message"]);
    }

    [Fact]
    public void Guild_events_appear_in_the_guild_channel()
    {
        m_anna.SetRole(m_bert, GuildMemberRole.OFFICER);
        m_bert.Do("LeaveGuild", new LeaveGuildRequest(m_anna.GuildID, m_bert.ID));

        var lines = Read(m_anna, m_channel).Where(line => (string?)line["systemMessage"] == "true").Select(line => (string)line["message"]!).ToList();
        Assert.Contains($"$MemberJoined|{m_bert.ID}$", lines);
        Assert.Contains($"$MemberLeaveGuild|{m_bert.ID}$", lines);
        var promotion = GuildEventLine.Read(Assert.Single(lines, line => line.StartsWith('[')))!;
        Assert.Equal((GuildEventTypes.Promotion, m_anna.ID, ("RANK", "OFFICER")), (promotion.Type, promotion.SenderID, promotion.Parameters[1]));
    }

    private static JObject Ask(GuildWire player, string method, params (string, string)[] fields) => player.Player.Rest(CHAT_SERVICE, method, fields);

    private static ChatError StatusOf(JObject answer) => (ChatError)(int)answer["status"]!;

    private static ChatError Say(GuildWire player, string channel, string text) => StatusOf(Ask(
        player, "postMessage", ("messageToPost", text.Replace("$", "$$")), ("systemMessage", "false"), ("chatChannel", channel)));

    private static ChatError Tell(GuildWire player, string to, string text) =>
        StatusOf(Ask(player, "postMessage", ("messageToPost", text), ("systemMessage", "false"), ("playerId", to)));

    private static List<JToken> Read(GuildWire player, string channel, params (string, string)[] fields) =>
        [.. Ask(player, "getMessages", [("chatChannel", channel), .. fields])["messages"]!];
}
