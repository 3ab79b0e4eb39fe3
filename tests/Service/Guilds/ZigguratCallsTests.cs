using Newtonsoft.Json.Linq;
using Platform.Guilds;
using Platform.Mailbox;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>Two players on the ziggurat of a guild that they share with inhabitants.</summary>
public sealed class ZigguratCallsTests : IDisposable
{
    private readonly ServiceRig m_rig = new();
    private readonly GuildWire m_anna, m_bert;

    public ZigguratCallsTests()
    {
        m_anna = new(m_rig);
        m_bert = new(m_rig);
        foreach (var player in (GuildWire[])[m_anna, m_bert])
            m_rig.Arrange(player.Player, call => call.Changes.Give(call.Session.ZigguratSettings.RefillEntryTicketSKU, 50));
        m_anna.Create();
        m_bert.Join(m_anna.GuildID);
    }

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void Only_an_officer_can_start_a_ziggurat_run_and_only_with_enough_points()
    {
        Assert.Equal((GuildActivityNotActive, null), (Look(m_anna).Status, Look(m_anna).ZigguratActivityData));
        Assert.Equal(GuildErrorCode.CallerNotInThisGuild, Look(m_anna, "another").GuildError!.ErrorCode);
        Assert.Equal(GuildActivityNotActive, Ask(m_anna, "StartZigguratEncounter",
            new StartZigguratEncounterRequestMessage(m_anna.GuildID, "any", m_anna.Player.Team)).Status);
        Assert.Equal(GuildActivityNotActive, m_anna.Player.Ask<InventoryModifyingResponseMessage>(
            GUILD_API, "CheckForZigguratEntryTicketRefill", new CheckForZigguratEntryTicketRefillRequestMessage(m_anna.GuildID)).Status);
        Assert.Equal(InvalidRequest, Ask(m_anna, "CSRSetZigguratMetaBuff", new CSRSetZigguratMetaBuffRequestMessage(m_anna.GuildID, 5)).Status);
        Begin(m_bert, GuildNotEnoughPermission);
        SetPoints(149);
        Begin(m_anna, InvalidGuildActivtyPointsPurchase);
        SetPoints(170);
        var run = Begin(m_anna);
        Assert.Equal((20, 4, 4), (run.UpdatedPrivateGuildData!.ActivityPoints, run.ZigguratActivityData!.Stage1Encounters!.Count, run.ZigguratActivityData.Stage2Encounters!.Count));
        Begin(m_anna, GuildActivityActive);

        var carla = new GuildWire(m_rig);
        Assert.Equal(GuildErrorCode.CallerNotInAnyGuild, Look(carla, m_anna.GuildID).GuildError!.ErrorCode);
        var strange = Ask(carla, "StartZigguratEncounter", new StartZigguratEncounterRequestMessage(m_anna.GuildID, Open()[0].m_encounterGUID, carla.Player.Team));
        Assert.Equal(GuildErrorCode.CallerNotInAnyGuild, strange.GuildError!.ErrorCode);
    }

    [Fact]
    public void The_enemies_match_the_average_strength_of_the_players_in_the_guild()
    {
        Assert.Equal(0, Strength());
        Train(m_anna);
        var half = Strength();
        Train(m_bert);
        Assert.InRange(half, 1, Strength() - 1);

        int Strength()
        {
            SetPoints(150);
            Ask(m_anna, "CSRDeleteZigguratActivity", new StartZigguratActivityRequestMessage(m_anna.GuildID));
            return Begin(m_anna).ZigguratActivityData!.Stage1Encounters![0].m_selectedProgressionIndex;
        }
    }

    [Fact]
    public void If_two_players_attack_the_same_enemy_at_once_all_damage_counts_once()
    {
        Begin();
        var enemy = Open()[0];
        var tickets = Tickets(m_anna);
        var annas = Enter(m_anna, enemy);
        var berts = Enter(m_bert, enemy);
        Assert.Equal(tickets - 1, Tickets(m_anna));
        Assert.Equal(2, Data().GetAllAttackingPlayers(enemy.m_encounterGUID).Count);

        Assert.Equal(None, Report(m_anna, annas).Status);
        Report(m_anna, annas, EncounterInvalid_DataMismatch);
        var after = Data();
        Assert.True(after.GetEncounterSaveData(enemy.m_encounterGUID)!.IsComplete);
        Assert.Equal(None, Report(m_bert, berts).Status);
        var both = Data();

        Assert.Equal(m_anna.ID, both.GetPlayerWhoKilledEncounter(enemy.m_encounterGUID)!.PlayerID);
        Assert.Equal([annas.Summary!.PlayerDamage, berts.Summary!.PlayerDamage], both.PlayerActivityData.Where(player => IsOurs(player.PlayerID))
            .Select(player => player.GetEncounterData(enemy.m_encounterGUID)!.m_totalDamageDone));
        Assert.Equal(GuildEncounterComplete, Ask(m_bert, "StartZigguratEncounter",
            new StartZigguratEncounterRequestMessage(m_bert.GuildID, enemy.m_encounterGUID, m_bert.Player.Team)).Status);
    }

    [Fact]
    public void Entering_a_fight_again_does_not_change_its_seed()
    {
        Begin();
        var report = Enter(m_anna, Open()[0], meanwhile: () => m_rig.DrawAnotherSeed(m_anna.Player));
        Report(m_anna, report, EncounterInvalid_DataMismatch);
    }

    [Fact]
    public void Attacks_after_leaving_the_guild_do_not_count_but_late_reports_do()
    {
        Begin();
        var first = Open()[0];
        var second = Open()[1];
        var left = Enter(m_bert, first);
        m_bert.Do("LeaveGuild", new LeaveGuildRequest(m_bert.GuildID, m_bert.ID));
        Report(m_bert, left);
        Assert.False(Data().GetEncounterSaveData(first.m_encounterGUID)!.IsComplete);

        m_rig.Clock.Advance(TimeHelpers.DateTimeForUnixSeconds(Data().ScheduledEndTime).AddMinutes(-1) - m_rig.Clock.UtcNow);
        second = Open().Last();
        var late = Enter(m_anna, second);
        m_rig.Clock.Advance(TimeSpan.FromMinutes(5));
        Assert.True(Data() is { IsActive: false, IsPayoutInProgress: true });
        Report(m_anna, late);
        Assert.True(Data().GetEncounterSaveData(second.m_encounterGUID)!.IsComplete);
    }

    [Fact]
    public void An_unfinished_attack_is_abandoned_and_does_not_count()
    {
        Begin();
        var enemy = Open()[0];
        var lost = Enter(m_bert, enemy);
        Assert.Equal(m_bert.ID, Data().GetFirstAttackingPlayer(enemy.m_encounterGUID)!.PlayerID);
        m_rig.Clock.Advance(TimeSpan.FromMinutes(16));
        Assert.Null(Data().GetFirstAttackingPlayer(enemy.m_encounterGUID));

        // The next fight replaces the first, which can't be reported any more.
        var next = Enter(m_bert, enemy);
        Report(m_bert, lost, EncounterInvalid_DataMismatch);
        Assert.False(Data().GetEncounterSaveData(enemy.m_encounterGUID)!.IsComplete);
        Report(m_bert, next);
        Assert.Equal(next.Summary!.PlayerDamage, Data().PlayerActivityData.Single(player => player.PlayerID == m_bert.ID)
            .GetEncounterData(enemy.m_encounterGUID)!.m_totalDamageDone);

        // A fight during which the game was closed has cost nothing.
        var tickets = Tickets(m_bert);
        Enter(m_bert, Open()[0]);
        m_bert.Player.Load();
        Assert.Equal(tickets, Tickets(m_bert));
    }

    [Theory]
    [InlineData("wobble")]
    [InlineData("springs")]
    [InlineData("one-set")]
    public void A_guild_completes_all_stages_and_every_participant_is_rewarded_once(string buff)
    {
        Begin();
        var fights = m_bert.BeginGoal("goals/guild/stair");
        Ask(m_anna, "CSRSetZigguratMetaBuff", new CSRSetZigguratMetaBuffRequestMessage(m_anna.GuildID, TestContent.Id($"settings/meta-buffs/{buff}")));
        Clear(m_anna);
        Assert.True(Data() is { Stage1Complete: true, Stage2Complete: false });

        var chairs = Open();
        Report(m_anna, Enter(m_anna, chairs[0]));
        Report(m_anna, Enter(m_anna, chairs[1]));
        var beaten = Data().GetEncounterSaveData(chairs[0].m_encounterGUID)!;
        var standing = Data().GetEncounterSaveData(chairs[2].m_encounterGUID)!;
        var health = Data().GetCurrentHealthPercentage(standing.m_encounterGUID, 1, []);
        switch (buff)
        {
            case "wobble":
                Assert.Equal((1.25f, 0.2f), (health, standing.GetAddedStatsForPosition(1)![0].MultiplicativeIncrease));
                break;
            case "springs":
                Assert.InRange(beaten.m_resurrectTime, m_rig.Clock.UtcNow.ToUnixSeconds() + 1, long.MaxValue);

                // Don't wait any longer, because guild members would attack it again.
                m_rig.Clock.Advance(TimeHelpers.DateTimeForUnixSeconds(beaten.m_resurrectTime).AddSeconds(1) - m_rig.Clock.UtcNow);
                Assert.Contains(Open(), encounter => encounter.m_encounterGUID == beaten.m_encounterGUID);
                Assert.Equal(1, Data().GetCurrentHealthPercentage(beaten.m_encounterGUID, 1, []), 3);
                break;
            default:
                // The second attack took less, because the first had already reduced the enemy's health.
                Assert.Equal(1 - 0.25f - 0.25f * 0.75f, health, 3);
                break;
        }
        Clear(m_anna);
        Clear(m_bert);
        Assert.True(Data() is { Stage3Complete: true, IsActive: false });
        Assert.Empty(Letters(m_bert, MessageSubjects.ZIGGURAT_COMPLETE));
        Assert.NotEqual(0, fights());

        m_rig.Clock.Advance(TimeSpan.FromMinutes(20));
        Look(m_anna);
        m_rig.Clock.Advance(TimeSpan.FromMinutes(20));
        Look(m_bert);
        foreach (var player in (GuildWire[])[m_anna, m_bert])
        {
            Assert.Single(Letters(player, MessageSubjects.ZIGGURAT_START));
            Assert.Equal(2, Letters(player, MessageSubjects.ZIGGURAT_STAGE_COMPLETE).Count());
            Assert.Single(Letters(player, MessageSubjects.ZIGGURAT_COMPLETE));
        }
        Assert.Single(Letters(m_bert, MessageSubjects.ZIGGURAT_HIGHEST_DAMAGE));
        Assert.Empty(Letters(m_anna, MessageSubjects.ZIGGURAT_HIGHEST_DAMAGE));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_developer_can_send_the_rewards_with_or_without_the_consolation(bool withConsolation, int consolations)
    {
        Ask(m_anna, "CSRSendZigguratRewards", new CSRSendZigguratRewardsRequestMessage(m_anna.GuildID, withConsolation));
        Assert.Single(Letters(m_bert, MessageSubjects.ZIGGURAT_COMPLETE));
        Assert.Equal(consolations, Letters(m_bert, "$MAIL_NO_STAIR").Count());
    }

    [Fact]
    public void An_enemy_that_heals_more_than_it_loses_keeps_its_health_and_gives_no_credit_for_the_damage()
    {
        Begin();
        Ask(m_anna, "CSRSetZigguratMetaBuff", new CSRSetZigguratMetaBuffRequestMessage(m_anna.GuildID, TestContent.Id("settings/meta-buffs/one-set")));
        Clear(m_anna);
        var chair = Open()[0].m_encounterGUID;

        m_rig.Arrange(m_anna.Player, call => call.Transaction.Guilds.Of(m_anna.ID)!.Ziggurat.Settle(
            m_anna.ID, chair, won: false, new Dictionary<int, float> { [1] = -0.1f }, new Dictionary<int, long>(), 0, call.UtcNow));

        Assert.All(Open(), encounter => Assert.Equal(1, Data().GetCurrentHealthPercentage(encounter.m_encounterGUID, 1, []), 3));
    }

    [Fact]
    public void Defeated_enemies_stay_defeated_and_the_target_enemy_decides_the_fight()
    {
        Begin();
        var stool = Open()[0].m_encounterGUID;
        Hit(new() { [0] = 1, [1] = 0.4f });

        var fight = CombatPhaseInitInfo.CreateZigguratFightInitInfo(m_anna.Player.Session, Data().GetEncounterSaveData(stool)!, m_anna.Player.Team);
        var enemies = fight.EnemyTeam!.GetCombatTeam(m_anna.Player.Session, fight, 0, rng: null, includeDead: false)!;
        Assert.Equal([null, 0.6f, 1, 1], Enumerable.Range(0, 4).Select(position => enemies.GetCombatant(position)?.HealthLeft));

        Hit(new() { [1] = 0.6f });
        Assert.True(Data().GetEncounterSaveData(stool)!.IsComplete);

        void Hit(Dictionary<int, float> lost)
        {
            m_rig.Arrange(m_anna.Player, call => call.Transaction.Guilds.Of(m_anna.ID)!.Ziggurat.Settle(
                m_anna.ID, stool, won: false, lost, new Dictionary<int, long>(), 0, call.UtcNow));
            m_anna.Player.Session.Identity.ZigguratActivityData = Data();
        }
    }

    [Fact]
    public void Each_stage_grants_its_tickets_once()
    {
        Begin();
        Assert.Equal([4, 0], (int[])[Refill(), Refill()]);

        int Refill()
        {
            m_rig.Arrange(m_anna.Player, call => call.Changes.Charge([new(call.Session.ZigguratSettings.RefillEntryTicketSKU, Tickets(m_anna))], "test"));
            m_anna.Player.Ask<InventoryModifyingResponseMessage>(
                GUILD_API, "CheckForZigguratEntryTicketRefill", new CheckForZigguratEntryTicketRefillRequestMessage(m_anna.GuildID));
            m_anna.Player.AssertInStep();
            return Tickets(m_anna);
        }
    }

    [Fact]
    public void Inhabitants_start_the_ziggurat_and_take_part_in_it()
    {
        m_bert.Do("LeaveGuild", new LeaveGuildRequest(m_bert.GuildID, m_bert.ID));
        m_rig.Clock.Advance(TimeSpan.FromDays(2));
        m_bert.Join(m_bert.List("browseGuilds", ("maxResults", "50")).Find(guild => guild is { Recruiting: GuildRecruitmentStatus.OPEN, MemberCount: > 10 })!.GuildID);
        CollectedZigguratActivityData? data = null;
        for (var day = 0; day < 14 && data is not { Stage1DefeatedEnemycount: > 0 }; day++)
        {
            m_rig.Clock.Advance(TimeSpan.FromDays(1));
            data = Look(m_bert).ZigguratActivityData;
        }
        Assert.InRange(data!.Stage1DefeatedEnemycount, 1, 4);
        Assert.Contains(data.PlayerActivityData, player => player.NumTimesAttacked > 0);
    }

    [Theory]
    [InlineData(GuildMemberRole.MEMBER, true)]
    [InlineData(GuildMemberRole.OFFICER, false)] // inhabitants wait, because this player could open it
    public void A_member_who_may_not_start_the_ziggurat_waits_only_minutes_for_it(GuildMemberRole role, bool isOpen)
    {
        var carla = new GuildWire(m_rig);
        carla.Join(carla.List("browseGuilds").Find(guild => guild.Recruiting == GuildRecruitmentStatus.OPEN)!.GuildID);
        carla.Do("CSREditMember", new EditGuildMemberRequest(true, carla.GuildID, "", carla.ID, role));
        m_rig.Arrange(carla.Player, call => call.Transaction.Guilds.Of(carla.ID)!.Data.m_activityPoints = 150);

        m_rig.Clock.Advance(TimeSpan.FromMinutes(3));
        Assert.Equal(isOpen, Look(carla).ZigguratActivityData is { IsActive: true });
    }

    private static int Tickets(GuildWire player) => player.Player.Session.GetBalance(player.Player.Session.ZigguratSettings.RefillEntryTicketSKU);

    private static IEnumerable<JToken> Letters(GuildWire player, string subject) =>
        ((JArray)player.Player.Rest(MAILBOX_SERVICE, "getMessagesV2")["result"]!).Where(letter => (string?)letter["subject"] == subject);

    private static ZigguratActivityResponseMessage Ask(GuildWire player, string call, object request)
    {
        var answer = player.Player.Ask<ZigguratActivityResponseMessage>(GUILD_API, call, request);
        player.Player.AssertInStep();
        return answer;
    }

    private static ZigguratActivityResponseMessage Look(GuildWire player, string? guildID = null) =>
        Ask(player, "GetZigguratActivityInfo", new GetZigguratInfoRequestMessage(guildID ?? player.GuildID));

    private static ProcessEncounterResultsResponseMessage Report(
        GuildWire player, ProcessEncounterResultsRequestMessage report, PlayerDataResponseStatus expected = None)
    {
        var answer = player.Player.Ask<ProcessEncounterResultsResponseMessage>(PLAYER_DATA_SERVICE, "ProcessEncounterResults", report);
        player.Player.AssertInStep();
        Assert.True(answer.Status == expected || (expected == None && answer.Status == GuildActivityNotActive), $"{answer.Status}");
        return answer;
    }

    /// <returns>The honest report of a simulated fight.</returns>
    private static ProcessEncounterResultsRequestMessage Enter(GuildWire player, ZigguratEncounterSaveData encounter, Action? meanwhile = null)
    {
        var session = player.Player.Session;
        var team = player.Player.Team;
        var entered = Ask(player, "StartZigguratEncounter", new StartZigguratEncounterRequestMessage(player.GuildID, encounter.m_encounterGUID, team));
        Assert.Equal(None, entered.Status);
        meanwhile?.Invoke();
        session.Identity.ZigguratActivityData = entered.ZigguratActivityData;
        var current = entered.ZigguratActivityData!.GetEncounterSaveData(encounter.m_encounterGUID)!;
        var report = player.Player.Fight(CombatPhaseInitInfo.CreateZigguratFightInitInfo(session, current, team));
        Assert.True(report.Result.IsVictory());
        return report;
    }

    private bool IsOurs(string playerID) => playerID == m_anna.ID || playerID == m_bert.ID;

    private CollectedZigguratActivityData Data() => Look(m_anna).ZigguratActivityData!;

    private List<ZigguratEncounterSaveData> Open()
    {
        var data = Data();
        IEnumerable<ZigguratEncounterSaveData> stage = data.Stage2Complete ? [data.Stage3Encounter!] : data.Stage1Complete ? data.Stage2Encounters! : data.Stage1Encounters!;
        return [.. stage.Where(encounter => !encounter.IsComplete)];
    }

    /// <summary>Beats all enemies who can be attacked now.</summary>
    private void Clear(GuildWire player)
    {
        foreach (var encounter in Open())
            Report(player, Enter(player, encounter));
    }

    private void SetPoints(int amount) => m_rig.Arrange(m_anna.Player, call => call.Transaction.Guilds.Of(m_anna.ID)!.Data.m_activityPoints = amount);

    /// <summary>Starts the ziggurat with enemies for beginners, and then makes the players so strong that they win each fight.</summary>
    private void Begin()
    {
        SetPoints(150);
        Begin(m_anna);
        Train(m_anna, m_bert);
    }

    private void Train(params GuildWire[] players)
    {
        foreach (var player in players)
        {
            m_rig.Arrange(player.Player, call =>
            {
                foreach (var hero in call.Session.Combatants.Take(5))
                {
                    hero.m_unlocked = true;
                    hero.Progress.m_level = 39;
                    hero.Progress.SetHeroRank(9);
                }
            });
        }
    }

    private ZigguratActivityResponseMessage Begin(GuildWire player, PlayerDataResponseStatus expected = None)
    {
        var answer = Ask(player, "StartZigguratActivity", new StartZigguratActivityRequestMessage(player.GuildID));
        Assert.Equal(expected, answer.Status);
        return answer;
    }
}
