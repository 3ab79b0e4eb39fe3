using Newtonsoft.Json.Linq;
using Platform.GoalsService;
using Platform.Guilds;
using Platform.Mailbox;
using static Platform.Guilds.GuildErrorCode;
using static Platform.Guilds.GuildMemberRole;
using static Platform.Guilds.GuildMembershipAction;

namespace MORV.Tests;

/// <summary>Real players on the same service.</summary>
public sealed class GuildCallsTests : IDisposable
{
    private readonly ServiceRig m_rig = new(developer: false);
    private readonly GuildWire m_anna, m_bert;

    public GuildCallsTests()
    {
        m_anna = new(m_rig);
        m_bert = new(m_rig);
    }

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void A_guild_can_be_founded_and_joined_and_handed_over_and_left()
    {
        var gold = m_anna.Player.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY);
        m_anna.Create(recruiting: GuildRecruitmentStatus.INVITE);
        Assert.Equal(gold - 5000, m_anna.Player.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY));
        var guild = m_anna.Guild!;
        var data = guild.DeserializePrivateData<MORVPrivateGuildData>()!;
        Assert.Equal(("Left Gloves", "Mind the step", 1, 0), (guild.Name, guild.MotD, guild.MemberCount, data.ActivityPoints));
        Assert.True(data.NextActivityPointReset > m_rig.Clock.UtcNow);

        m_bert.Join(guild.GuildID);
        m_bert.Join(guild.GuildID);
        Assert.Single(Mail(m_anna), letter => (string?)letter["subject"] == "$MAIL_GUILD_KNOCK");
        Assert.Equal(guild.GuildID, Assert.Single(m_bert.List("getMyRequests")).GuildID);
        var waiting = m_anna.Do<GetGuildRequestsResponse>("GetGuildRequests", new GetGuildRequestsRequest(guild.GuildID));
        Assert.Equal(m_bert.ID, Assert.Single(waiting.PendingJoinInfos).PlayerID);
        m_anna.Do("UpdateRequest", new UpdateMembershipRequestRequest(guild.GuildID, m_bert.ID, ACCEPT, MEMBER));
        Assert.Contains("AcceptRequestToJoin", Mail(m_bert).Last().ToString());

        m_anna.SetRole(m_bert, OFFICER);
        m_anna.SetRole(m_bert, MASTER);
        Assert.Equal((OFFICER, MASTER), (m_anna.Role, m_bert.Role));
        var amber = m_bert.Player.Session.GetBalance(Roster.GEMS);
        foreach (var _ in new[] { "once", "and again, which costs nothing" })
            m_bert.Player.Ask<RenameGuildResponse>(GUILD_API, "RenameGuild", new RenameGuildRequest(guild.GuildID, "Right Gloves"));
        Assert.Equal(("Right Gloves", amber - 100), (m_anna.Guild!.Name, m_bert.Player.Session.GetBalance(Roster.GEMS)));

        m_bert.Do("LeaveGuild", new LeaveGuildRequest(guild.GuildID, m_bert.ID));
        Assert.Equal((null, MASTER), (m_bert.Guild, m_anna.Role));
        m_bert.Join(guild.GuildID, AwaitingCooldownToJoin);
        m_anna.Do("LeaveGuild", new LeaveGuildRequest(guild.GuildID, m_anna.ID));
        Assert.Equal(202, (int)m_anna.Ask("getGuild", ("guildId", guild.GuildID))["status"]!);
    }

    [Fact]
    public void A_guild_can_have_as_many_masters_as_the_settings_allow()
    {
        using var rig = new ServiceRig(developer: false, content: new(TestContent.Library.Index, template => (template as GuildSettings)?.With("m_maxMasters", 2)));
        GuildWire anna = new(rig), bert = new(rig), carla = new(rig);
        anna.Create();
        foreach (var member in (GuildWire[])[bert, carla])
        {
            member.Join(anna.GuildID);
            anna.SetRole(member, OFFICER);
            anna.SetRole(member, MASTER);
        }
        Assert.Equal((OFFICER, MASTER, MASTER), (anna.Role, bert.Role, carla.Role));

        bert.SetRole(carla, OFFICER, MasterRequired);
        bert.SetRole(bert, OFFICER);
        carla.Do("LeaveGuild", new LeaveGuildRequest(carla.GuildID, carla.ID));
        Assert.Equal((MASTER, OFFICER), (anna.Role, bert.Role));
    }

    [Fact]
    public void An_ordinary_member_cannot_change_the_guild_whoever_they_claim_to_be()
    {
        m_anna.Create();
        var id = m_anna.GuildID;
        m_bert.Join(id);
        var carla = new GuildWire(m_rig);
        carla.Join(id);
        var before = Snapshot();

        m_bert.Do("EditGuild", new EditGuildRequest { GuildID = id, PlayerID = m_anna.ID, MotD = "Ours now" }, OfficerRequired);
        m_bert.Do("SetGuildMemberRole", new SetGuildMemberRoleRequest(m_anna.ID, m_bert.ID, id, MASTER), OfficerRequired);
        m_bert.Do("SetGuildMemberRole", new SetGuildMemberRoleRequest(m_anna.ID, m_anna.ID, id, MEMBER), OfficerRequired);
        m_bert.Do("RemoveMember", new RemoveGuildMemberRequest(id, carla.ID, m_anna.ID, true, IsCSR: true), OfficerRequired);
        m_bert.Do("DeleteGuild", new DeleteGuildRequest(id, m_anna.ID, IsCSR: true), MasterRequired);
        m_bert.Do("SeizeGuildMaster", new SeizeGuildMasterRequest(id, m_anna.ID), CantSeizeGuildMaster);
        m_bert.Do("InvitePlayer", new GuildInviteRequest(id, carla.ID), OfficerRequired);
        m_bert.Do("GetGuildRequests", new GetGuildRequestsRequest(id), OfficerRequired);
        m_bert.Do("UpdateRequest", new UpdateMembershipRequestRequest(id, carla.ID, ACCEPT, MASTER), OfficerRequired);
        Assert.Equal(MasterRequired, m_bert.Player.Ask<RenameGuildResponse>(GUILD_API, "RenameGuild", new RenameGuildRequest(id, "Mine")).GuildError!.ErrorCode);
        m_bert.Do("LeaveGuild", new LeaveGuildRequest(m_bert.GuildID + "x", m_anna.ID), CallerNotInThisGuild);
        foreach (var call in (string[])["UpdateGuildScore", "AddMember", "CSRAddGuildXP", "CSREditGuild"])
            Assert.Equal(WebResponseCodes.INVALID_SERVICE, (int)m_bert.Player.Send(GUILD_API, call, new UpdateGuildScoreRequest(id, m_anna.ID, 5))["status"]!);

        Assert.Equal(before, Snapshot());

        string Snapshot() => SerializerBridge.ToJson(m_anna.Guild) + SerializerBridge.ToJson(m_anna.Members(id));
    }

    [Fact]
    public void A_member_of_a_guild_cannot_join_another_one()
    {
        m_anna.Create(recruiting: GuildRecruitmentStatus.INVITE);
        var carla = new GuildWire(m_rig);
        carla.Create("Right Gloves");
        m_bert.Join(m_anna.GuildID);
        m_bert.Join(carla.GuildID);

        m_anna.Do("UpdateRequest", new UpdateMembershipRequestRequest(m_anna.GuildID, m_bert.ID, ACCEPT, MASTER), NoRequests);
    }

    [Fact]
    public void An_outsider_cannot_read_private_guild_data()
    {
        m_anna.Create();
        var id = m_anna.GuildID;
        List<GuildInfo> seen =
        [
            m_bert.Find("getGuild", ("guildId", id))!, .. m_bert.List("searchGuilds", ("name", "left")), .. m_bert.List("browseGuilds", ("maxResults", "50")),
        ];
        Assert.All(seen, guild => Assert.Equal((null, "", ""), (guild.PrivateData?.ToString(), guild.MemberChatChannel, guild.OfficerChatChannel)));
        Assert.Equal(3, seen.Count(guild => guild.GuildID == id));
        Assert.Null(m_bert.Find("getPlayerGuild", ("playerId", m_anna.ID)));
        Assert.NotNull(m_anna.Find("getGuild", ("guildId", id))!.PrivateData);
    }

    [Fact]
    public void An_invited_player_gets_a_message_and_can_join_even_a_closed_guild()
    {
        m_anna.Create(recruiting: GuildRecruitmentStatus.CLOSED);
        var id = m_anna.GuildID;
        m_bert.Join(id, GuildNotRecruiting);
        foreach (var _ in new[] { "once", "and again, which sends no second letter" })
            m_anna.Do("InvitePlayer", new GuildInviteRequest(null, m_bert.ID));
        Assert.Equal("Left Gloves", About(m_bert, "$MAIL_GUILD_ASKS"));
        m_bert.Join(id);
        Assert.Equal(id, m_bert.GuildID);
        Assert.Equal(m_bert.Name, About(m_anna, "$MAIL_GUILD_JOINED"));

        // An invitation doesn't shorten the waiting time.
        m_bert.Do("LeaveGuild", new LeaveGuildRequest(id, m_bert.ID) { Notices = GuildNotices.All });
        Assert.Equal(m_bert.Name, About(m_anna, "$MAIL_GUILD_LEFT"));
        m_anna.Do("InvitePlayer", new GuildInviteRequest(null, m_bert.ID));
        m_bert.Join(id, AwaitingCooldownToJoin);
        m_bert.Do("UpdateInvite", new UpdateInviteRequest(id, m_bert.ID, ACCEPT, MEMBER), AwaitingCooldownToJoin);

        static string? About(GuildWire player, string subject) =>
            (string?)Assert.Single(Mail(player), letter => (string?)letter["subject"] == subject)["extra"]![MailTemplate.ABOUT];
    }

    [Fact]
    public void Officers_can_admit_and_remove_members_but_only_the_master_can_hand_over_the_guild()
    {
        m_anna.Create();
        var carla = new GuildWire(m_rig);
        m_bert.Join(m_anna.GuildID);
        carla.Join(m_anna.GuildID);
        m_anna.SetRole(m_bert, MASTER, CantSeizeGuildMaster);
        m_anna.SetRole(m_bert, OFFICER);
        m_bert.SetRole(m_bert, MASTER, MasterRequired);
        m_bert.SetRole(m_anna, OFFICER, MasterRequired);
        m_bert.SetRole(carla, OFFICER);
        m_bert.SetRole(carla, MEMBER);
        m_bert.Do("RemoveMember", new RemoveGuildMemberRequest(m_bert.GuildID, m_anna.ID, m_bert.ID, true, IsCSR: true), MasterRequired);
        m_bert.Do("RemoveMember", new RemoveGuildMemberRequest(m_bert.GuildID, carla.ID, m_bert.ID, true, IsCSR: false));
        Assert.Null(carla.Guild);

        // If the master steps down, the officer takes over.
        m_anna.SetRole(m_anna, OFFICER);
        Assert.Equal((OFFICER, MASTER), (m_anna.Role, m_bert.Role));
    }

    [Fact]
    public void The_number_of_officers_is_limited()
    {
        m_anna.Create();
        foreach (var expected in new[] { None, None, None, GuildFull })
        {
            var member = new GuildWire(m_rig);
            member.Join(m_anna.GuildID);
            m_anna.SetRole(member, OFFICER, expected);
        }
    }

    [Fact]
    public void The_number_of_pending_guild_invitations_is_limited()
    {
        m_anna.Create();
        var id = m_anna.GuildID;
        m_rig.Arrange(m_anna.Player, call =>
        {
            for (var number = 1; number < 10; number++)
                call.Transaction.Database.Insert(new GuildRequestRow { GuildID = id, PlayerID = $"stranger {number}", IsInvitation = true });
        });

        m_anna.Do("InvitePlayer", new GuildInviteRequest(id, new GuildWire(m_rig).ID));
        m_anna.Do("InvitePlayer", new GuildInviteRequest(id, m_bert.ID), GuildFull);
    }

    [Fact]
    public void A_full_guild_cannot_be_joined_in_any_way()
    {
        m_anna.Create(recruiting: GuildRecruitmentStatus.INVITE);
        var id = m_anna.GuildID;
        m_bert.Join(id);
        m_anna.FillGuild();

        m_anna.Do("UpdateRequest", new UpdateMembershipRequestRequest(id, m_bert.ID, ACCEPT, MEMBER), GuildFull);
        m_anna.Do("InvitePlayer", new GuildInviteRequest(id, m_bert.ID), GuildFull);
        new GuildWire(m_rig).Join(id, GuildFull);
    }

    [Fact]
    public void A_player_who_has_not_unlocked_guilds_cannot_join_one()
    {
        m_anna.Create();
        var newcomer = m_rig.NewPlayer();
        GuildErrorCode Ask(string call, object request) => newcomer.Ask<GuildBaseResponse>(GUILD_API, call, request).ErrorCode;

        Assert.Equal(PlayerCouldNotCreateGuild, Ask("CreateGuild", new CreateGuildRequest { Name = "Odd Gloves" }));
        Assert.Equal(GuildDisabled, Ask("RequestMembership", new RequestMembershipRequest(m_anna.GuildID, newcomer.PlayerID)));
    }

    [Fact]
    public void Invalid_requests_are_rejected_even_from_the_master()
    {
        m_anna.Create();
        var id = m_anna.GuildID;
        m_bert.Join(id);
        (string Call, object Request, GuildErrorCode Expected)[] cases =
        [
            ("EditGuild", new EditGuildRequest { GuildID = id, Description = new('a', 201) }, DescriptionTooLong),
            ("EditGuild", new EditGuildRequest { GuildID = id, MotD = "Ask the Moderator" }, InvalidGuildMotD),
            ("EditGuild", new EditGuildRequest { GuildID = id, Recruiting = (GuildRecruitmentStatus)9 }, ClientRequestEmpty),
            ("MakeGuildDonation", new DonationToGuildRequest(id, m_anna.ID, -5), NegativeResourceAmount),
            ("SetGuildMemberRole", new SetGuildMemberRoleRequest(m_anna.ID, m_bert.ID, id, (GuildMemberRole)9), Unknown),
            ("RequestMembership", new RequestMembershipRequest(id, m_anna.ID), AlreadyAccepted),
            ("InvitePlayer", new GuildInviteRequest(id, "nobody"), NoNewMembers),
            ("InvitePlayer", new GuildInviteRequest(id, m_bert.ID), AlreadyInGuild),
        ];

        Assert.All(cases, it => m_anna.Do(it.Call, it.Request, it.Expected));
        var elsewhere = m_anna.Player.Ask<InventoryModifyingResponseMessage>(GUILD_API, "ResetGuildGoals", new GuildMessageRequest("another"));
        Assert.Equal(PlayerDataResponseStatus.GuildError, elsewhere.Status);
    }

    [Theory]
    [InlineData("", InvalidGuildName)]
    [InlineData("the moderators", InvalidGuildName)]
    [InlineData("a, b", InvalidGuildName)]
    [InlineData("<b>$NAME$</b>", InvalidGuildName)]
    [InlineData("soup FIRST", NameTaken)]
    [InlineData("A name that is too long for a banner", NameTooLong)]
    [InlineData("100 Table Legs", None)]
    public void Names_are_checked_before_anything_is_paid(string name, GuildErrorCode expected)
    {
        m_anna.Create(name, expected: expected);
        m_anna.Create(name, expected: expected == None ? CreateAlreadyInGuild : expected);
    }

    [Fact]
    public void A_banner_must_be_one_on_offer()
    {
        foreach (var banner in (string[])["", "../Service.db", "TID_1", "TID_" + TestContent.Id("art/items/gold")])
            m_anna.Create(banner: banner, expected: UnknownBannerImage);
    }

    [Fact]
    public void Guilds_are_found_by_the_literal_beginning_of_their_names()
    {
        m_anna.Create("100 Percent");
        Assert.Equal("100 Percent", Assert.Single(m_bert.List("searchGuilds", ("name", "100 p"))).Name);
        foreach (var name in (string[])["%", "_", "100%", "' OR 1=1 --", @"\"])
            Assert.Empty(m_bert.List("searchGuilds", ("name", name)));
    }

    [Fact]
    public void A_guild_gift_can_be_bought_and_reaches_every_other_member()
    {
        m_anna.Create();
        m_bert.Join(m_anna.GuildID);
        m_rig.Arrange(m_anna.Player, call => call.Changes.Give(AccountingHelpers.GUILD_GIFT_SKU, 1));

        Assert.Equal(50, m_bert.Guild!.DeserializePrivateData<MORVPrivateGuildData>()!.Progress.m_xp);
        Assert.DoesNotContain(Mail(m_anna), IsGift);
        var gift = Assert.Single(Mail(m_bert), IsGift);
        Assert.Equal(m_anna.ID, (string?)gift["sender"]);

        static bool IsGift(JToken letter) => letter.ToString().Contains(GuildGift.ACTION);
    }

    [Fact]
    public void Guild_goals_add_activity_points_and_can_be_started_only_once_a_day()
    {
        m_anna.Create();
        var goals = m_anna.Player.Session.GoalSaveData.GetGoalsByType(GoalSettings.GoalType.Guild);
        Assert.NotEmpty(goals);
        var all = MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/guild/all"));
        m_rig.Arrange(m_anna.Player, call =>
        {
            var goal = call.Changes.Session.GoalSystem.FindFirstGoalForID(all)!;
            call.Session.GoalSystem.UpdateGoalProgress(goal, goal.Target);
        });
        m_anna.Player.Ask<MORVGoalUpdateResponseMessage>(GOALS_API, "CollectRewards", new GoalUpdateRequestMessage { GoalID = all });
        Assert.Equal((4, 4, 40, 4), Points());

        m_anna.Player.Ask<InventoryModifyingResponseMessage>(GUILD_API, "ResetGuildGoals", new GuildMessageRequest(m_anna.GuildID));
        var again = m_anna.Player.Ask<MORVGoalUpdateResponseMessage>(GOALS_API, "CollectRewards", new GoalUpdateRequestMessage { GoalID = all });
        Assert.Equal((GoalServiceErrorCode.AlreadyCollected, (4, 4, 40, 4)), (again.ErrorCode, Points()));

        (int, int, int, int) Points()
        {
            var data = m_anna.Guild!.DeserializePrivateData<MORVPrivateGuildData>()!;
            return (data.ActivityPoints, data.GuildChestPoints, data.Progress.m_xp, Assert.Single(data.GuildPointInfos).Amount);
        }
    }

    private static JArray Mail(GuildWire player) => (JArray)player.Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!;
}
