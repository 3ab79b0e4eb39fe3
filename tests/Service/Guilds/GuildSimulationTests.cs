using Platform.Guilds;

namespace MORV.Tests;

/// <summary>The guilds of the inhabitants, and what inhabitants do in players' guilds.</summary>
public sealed class GuildSimulationTests : IDisposable
{
    private readonly ServiceRig m_rig = new();
    private readonly GuildWire m_player;

    public GuildSimulationTests() => m_player = new(m_rig);

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void There_are_thirteen_guilds_and_at_least_three_are_open_and_have_room()
    {
        var joinable = m_player.List("browseGuilds", ("maxResults", "100"));
        Assert.InRange(joinable.Count(guild => guild.Recruiting == GuildRecruitmentStatus.OPEN), 3, 13);
        m_rig.Arrange(m_player.Player.ContactID, call =>
        {
            var guilds = call.Transaction.Guilds.All;
            Assert.Equal(13, guilds.Count);
            Assert.All(guilds, guild => Assert.InRange(guild.Members.Count, 6, 24));
            Assert.All(guilds, guild => Assert.Single(guild.Members, member => member.Role == GuildMemberRole.MASTER));
            Assert.Equal(guilds.Sum(guild => guild.Members.Count), guilds.SelectMany(guild => guild.Members).DistinctBy(member => member.PlayerID).Count());
        });
    }

    [Fact]
    public void A_closed_guild_admits_the_player_within_three_minutes_and_an_open_one_at_once()
    {
        var closed = m_player.List("browseGuilds").Find(guild => guild.Recruiting == GuildRecruitmentStatus.INVITE)!;
        m_player.Join(closed.GuildID);
        Assert.Null(m_player.Guild);
        m_rig.Clock.Advance(TimeSpan.FromMinutes(3));
        Assert.Equal(closed.GuildID, m_player.GuildID);

        var other = new GuildWire(m_rig);
        var open = other.List("browseGuilds").Find(guild => guild.Recruiting == GuildRecruitmentStatus.OPEN)!;
        other.Join(open.GuildID);
        Assert.Equal(open.GuildID, other.GuildID);
        Assert.Equal(open.GuildID, other.Player.Poll<PlayerPublicDataResponseMessage>(
            "GetPublicDataForPlayers", new PlayerPublicDataRequestMessage { RequestPlayerHandleIDs = [other.ID] }).PublicPlayerDatas[0].GuildID);
    }

    [Fact]
    public void Not_even_a_developer_can_create_an_invalid_guild()
    {
        m_player.Create();
        var id = m_player.GuildID;
        var other = new GuildWire(m_rig);
        (string Call, object Request, GuildErrorCode Expected)[] cases =
        [
            ("AddMember", new AddGuildMemberRequest(id, "nobody", GuildMemberRole.MEMBER, IsCSR: true), GuildErrorCode.NoNewMembers),
            ("AddMember", new AddGuildMemberRequest(id, m_player.ID, GuildMemberRole.MEMBER, IsCSR: true), GuildErrorCode.AlreadyInGuild),
            ("AddMember", new AddGuildMemberRequest(id, other.ID, (GuildMemberRole)9, IsCSR: true), GuildErrorCode.MasterRequired),
            ("CSREditMember", new EditGuildMemberRequest(true, id, "", m_player.ID, GuildMemberRole.MEMBER), GuildErrorCode.MasterRequired),
            ("CSRSetSeizeTimeSpans", new CSRSetSeizeTimeSpansRequest(TimeSpan.Zero, TimeSpan.FromDays(-1)), GuildErrorCode.InvalidDataSentToDRELK),
        ];

        Assert.All(cases, it => m_player.Do(it.Call, it.Request, it.Expected));
        Assert.Equal((GuildMemberRole.MASTER, null), (m_player.Role, other.Role));

        m_player.FillGuild();
        m_player.Do("AddMember", new AddGuildMemberRequest(id, other.ID, GuildMemberRole.MEMBER, IsCSR: true), GuildErrorCode.GuildFull);
    }

    [Fact]
    public void A_new_guild_has_its_first_member_within_five_minutes_and_at_least_ten_after_a_month()
    {
        m_player.Create();
        m_rig.Clock.Advance(TimeSpan.FromMinutes(5));
        Assert.Equal(2, m_player.Guild!.MemberCount);

        // The newcomer counts as active, even outside of their usual hours.
        m_rig.Arrange(m_player.Player, call => Assert.All(call.Transaction.Guilds.Of(m_player.ID)!.Members, member => Assert.InRange(
            call.UtcNow.ToUnixMS() - Handles.LastActivityOf(call.Transaction, Handles.Find(call.Database, member.PlayerID)!), 0, 300_000)));

        for (var day = 0; day < 30; day++)
        {
            m_rig.Clock.Advance(TimeSpan.FromDays(1));
            m_player.Ask("getPlayerGuild");
        }
        var guild = m_player.Guild!;
        var data = guild.DeserializePrivateData<MORVPrivateGuildData>()!;
        Assert.InRange(guild.MemberCount, 10, 30);
        Assert.InRange(data.Progress.m_level, 2, 6);
        Assert.Equal(data.Progress.m_level, guild.DeserializePublicData<MORVPublicGuildData>()!.GuildLevel);
        Assert.Equal(GuildMemberRole.MASTER, m_player.Role);

        // The monthly guild chests.
        Assert.Contains(m_player.Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!, letter => (string?)letter["subject"] == "GUILD_CHEST");
    }

    [Fact]
    public void The_founder_of_a_closed_guild_gets_a_letter_about_an_inhabitant_at_the_door_until_other_inhabitants_can_answer()
    {
        m_rig.Clock.Advance(TimeSpan.FromHours(6));
        m_player.Create(recruiting: GuildRecruitmentStatus.INVITE);
        m_rig.Clock.Advance(TimeSpan.FromMinutes(5));
        var applicant = Assert.Single(m_player.Do<GetGuildRequestsResponse>(
            "GetGuildRequests", new GetGuildRequestsRequest(m_player.GuildID)).PendingJoinInfos);
        Assert.Equal([applicant.PlayerHandle], NamesInLetters());

        // Whoever has just asked counts as active, even outside of their usual hours.
        Assert.InRange(m_rig.Clock.UtcNow.ToUnixMS() - applicant.LastActivityTime, 0, 300_000);

        m_rig.Arrange(m_player.Player, call => new GuildRules(call.Transaction, call.UtcNow).Enter(
            call.Transaction.Guilds.Of(m_player.ID)!, applicant.PlayerID, GuildMemberRole.OFFICER));
        m_rig.Clock.Advance(TimeSpan.FromDays(2));
        Assert.InRange(m_player.Guild!.MemberCount, 4, 12);
        Assert.Equal([applicant.PlayerHandle], NamesInLetters());

        IEnumerable<string?> NamesInLetters() => m_player.Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!
            .Where(letter => (string?)letter["subject"] == "$MAIL_GUILD_KNOCK").Select(letter => (string?)letter["extra"]![MailTemplate.ABOUT]);
    }

    [Fact]
    public void A_month_among_inhabitants_raises_the_guild_level_fills_its_bank_and_appears_in_the_chat()
    {
        m_player.Join(m_player.List("browseGuilds").FindAll(guild => guild.Recruiting == GuildRecruitmentStatus.OPEN).MinBy(guild => guild.MemberCount)!.GuildID);
        var before = m_player.Guild!.DeserializePrivateData<MORVPrivateGuildData>()!.Progress.m_level;
        List<string> lines = [];
        for (var day = 0; day < 30; day++)
        {
            m_rig.Clock.Advance(TimeSpan.FromDays(1));
            lines = [.. m_player.Player.Rest(CHAT_SERVICE, "getMessages", ("chatChannel", m_player.Guild!.MemberChatChannel), ("channelLastSeenTime", "0"))["messages"]!
                .Select(line => (string)line["message"]!)];
        }

        var guild = m_player.Guild!;
        Assert.InRange(guild.DeserializePrivateData<MORVPrivateGuildData>()!.Progress.m_level, before + 2, before + 6);
        Assert.InRange(guild.MemberCount, 5, 30);
        Assert.Equal(GuildMemberRole.MEMBER, m_player.Role);
        Assert.InRange(m_player.Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!.Count(letter => (string?)letter["subject"] == "GUILD_CHEST"), 3, 12);
        Assert.Equal(2, lines.Count(line => line.StartsWith($"${GuildEventLine.WEEK_COMPLETE}=", StringComparison.Ordinal)));
        Assert.InRange(lines.Count, 100, 800);
    }

    [Fact]
    public void The_activity_points_of_a_guild_are_reset_each_week()
    {
        var open = m_player.List("browseGuilds").Find(guild => guild.Recruiting == GuildRecruitmentStatus.OPEN)!;
        m_player.Join(open.GuildID);
        var before = m_player.Guild!.DeserializePrivateData<MORVPrivateGuildData>()!;
        m_rig.Clock.Advance(before.NextActivityPointReset - m_rig.Clock.UtcNow + TimeSpan.FromMinutes(2));

        var after = m_player.Player.Poll<CheckForActivityPointResetResponse>(
            "CheckForActivityPointReset", new CheckForActivityPointResetRequestMessage(open.GuildID)).UpdatedGuildInfo!;
        Assert.Equal(before.NextActivityPointReset.AddDays(7), after.NextActivityPointReset);
        Assert.True(before.ActivityPoints > 5 && after.ActivityPoints <= 5);
    }

    [Theory]
    [InlineData(0.01, 0, 0.5)]
    [InlineData(3, 5, 9)]
    [InlineData(6.99, 12, 21)]
    public void In_a_new_world_the_members_have_results_for_the_elapsed_part_of_the_week(double days, double least, double most)
    {
        var monday = new DateTime(2030, 1, 7, 0, 0, 0, DateTimeKind.Utc);
        var clock = ServiceClock.StoppedAt(monday.AddDays(days));
        using var rig = new ServiceRig(adjust: options => options with { Clock = clock });
        var player = new GuildWire(rig);
        player.List("browseGuilds");
        rig.Arrange(player.Player.ContactID, call => Assert.InRange(
            call.Transaction.Guilds.All.SelectMany(guild => guild.Data.GuildPointInfos).Average(info => info.Amount), least, most));
    }

    [Fact]
    public void Simulating_a_fortnight_in_one_step_gives_the_same_result_as_in_five_hundred_steps() => Assert.Equal(LiveAFortnight(1), LiveAFortnight(500));

    private static string LiveAFortnight(int steps)
    {
        using var rig = new ServiceRig();
        var player = new GuildWire(rig);
        player.Create("The Same");
        for (var step = 0; step < steps; step++)
        {
            rig.Clock.Advance(TimeSpan.FromDays(14) / steps);
            player.Ask("getPlayerGuild");
        }
        var rows = "";
        rig.Arrange(player.Player.ContactID, call => rows = string.Join('\n', call.Transaction.Guilds.All.OrderBy(guild => guild.Row.Name).Select(guild =>
            $"{guild.Row.Name} {SerializerBridge.ToJson(guild.Data.Progress)} {guild.Data.ActivityPoints} "
            + string.Join(',', guild.Members.Select(member => call.Database.Find<HandleRow>(member.PlayerID).Name).Order()))));
        return rows;
    }
}
