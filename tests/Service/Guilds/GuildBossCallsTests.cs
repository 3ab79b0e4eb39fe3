using Platform.Guilds;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>Two real players in a guild of inhabitants, who fight the guild boss.</summary>
public sealed class GuildBossCallsTests : IDisposable
{
    private const string HAMMERS = "ZL-MORV2-BASIC-97";

    private readonly ServiceRig m_rig = new();
    private readonly GuildWire m_anna, m_bert;
    private readonly int m_sow = TestContent.Id("encounters/guild/the-sow-of-savings");

    public GuildBossCallsTests()
    {
        m_anna = new(m_rig);
        m_bert = new(m_rig);
        var guild = m_anna.List("browseGuilds", ("maxResults", "50")).Find(one => one.Name == "Odd Socks")!;
        m_anna.Join(guild.GuildID);
        m_bert.Join(guild.GuildID);
    }

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void A_week_of_the_guild_boss_is_played_to_its_end()
    {
        var fights = m_anna.BeginGoal("goals/guild/sow");

        // Both fight at the same time, and each report counts once.
        Enter(m_anna);
        Enter(m_bert);
        var anna = Fight(m_anna);
        var bert = Fight(m_bert);
        var tea = Tea(m_anna);
        var answer = Report(m_anna, anna);
        Report(m_bert, bert);
        var paid = Tea(m_anna);
        Assert.True(paid > tea);
        Assert.True(Send(m_anna, anna).Status.IsRefusal());
        Assert.Equal(paid, Tea(m_anna));

        Assert.Equal(1, fights());

        var score = ScoreOf(answer.GuildBossData!, m_anna);
        Assert.Equal((anna.Summary!.Scores![1], anna.Summary.Scores[1]), (score.CurrentScore, score.HighScore));
        Assert.Equal(bert.Summary!.Scores![1], ScoreOf(Look(m_anna), m_bert).CurrentScore);

        // The inhabitants fight, too. When a player leaves the guild, the others no longer see her results.
        m_rig.Clock.Advance(TimeSpan.FromDays(3));
        var inhabitants = Look(m_bert).PlayerData.Where(player => player.PlayerID != m_anna.ID && player.PlayerID != m_bert.ID).ToList();
        Assert.InRange(inhabitants.Count(player => player.EncounterScores[m_sow].CurrentScore > 0), inhabitants.Count / 3, inhabitants.Count);
        m_anna.Do("LeaveGuild", new LeaveGuildRequest(m_anna.GuildID, m_anna.ID));
        Assert.False(Look(m_bert).PlayerSaveDataExists(m_anna.ID));

        // The week ends during a fight, which still counts for that week. The best player gets a single letter.
        m_rig.Clock.Advance(TimeHelpers.DateTimeForUnixSeconds(Look(m_bert).ScheduledEndTime).AddMinutes(-5) - m_rig.Clock.UtcNow);
        MakeStrong(m_bert);
        Enter(m_bert);
        var last = Fight(m_bert);
        m_rig.Clock.Advance(TimeSpan.FromMinutes(10));
        Assert.Equal(0, ScoreOf(Look(m_bert), m_bert).CurrentScore);
        Report(m_bert, last);
        Assert.Equal((0, last.Summary!.Scores![1]), (ScoreOf(Look(m_bert), m_bert).CurrentScore, ScoreOf(Look(m_bert), m_bert).HighScore));
        for (var day = 0; day < 2; day++)
        {
            m_rig.Clock.Advance(TimeSpan.FromHours(12));
            m_bert.List("browseGuilds", ("maxResults", "1")); // a call that has nothing to do with the boss
        }
        Assert.Equal(1, m_rig.Query(database => database.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM mail WHERE PlayerID = ? AND Content LIKE '%GuildBossFightWinner%'", m_bert.ID)));
    }

    [Fact]
    public void Practice_costs_nothing_and_pays_nothing()
    {
        var hammers = Hammers(m_anna);
        var tea = Tea(m_anna);
        Enter(m_anna, isPractice: true);
        Report(m_anna, Fight(m_anna));
        Assert.Equal((hammers, tea, 0), (Hammers(m_anna), Tea(m_anna), ScoreOf(Look(m_anna), m_anna).HighScore));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fight_interrupted_by_closing_the_game_costs_nothing(bool isPractice)
    {
        var hammers = Hammers(m_anna);
        Enter(m_anna, isPractice);
        var lost = Fight(m_anna);
        for (var start = 0; start < 2; start++)
        {
            m_anna.Player.Load();
            Assert.Equal(hammers, Hammers(m_anna));
            m_anna.Player.AssertInStep();
        }
        Assert.True(Send(m_anna, lost).Status.IsRefusal());
    }

    [Fact]
    public void Entering_a_fight_again_does_not_change_its_seed()
    {
        Enter(m_anna);
        m_rig.DrawAnotherSeed(m_anna.Player);
        Assert.Equal(EncounterInvalid_DataMismatch, Send(m_anna, Fight(m_anna)).Status);
    }

    [Fact]
    public void The_guild_boss_can_be_swept_only_by_a_patron_who_has_beaten_it_this_week()
    {
        Assert.Equal(AutoWinForbidden, AutoWin(TestContent.Id("encounters/candle-row/the-paperweight")));
        Assert.Equal(FailedVIPLevelRequirement, AutoWin());
        m_rig.Arrange(m_anna.Player, call => call.Changes.Give(AccountingHelpers.VIP_XP_SKU, 20_000));
        Assert.Equal(AutoWinForbidden, AutoWin());
        var wins = m_anna.BeginGoal("goals/daily/fights");
        MakeStrong(m_anna);
        do
        {
            m_rig.Arrange(m_anna.Player, call => call.Changes.Give(HAMMERS, 1));
            Enter(m_anna);
        }
        while (Fight(m_anna).Summary is { Scores.Count: <= 2 }); // repeats until an enemy that carries gold would fall
        var before = Purse();
        Assert.True(Report(m_anna, Fight(m_anna)).Result.IsVictory());
        var between = Purse();
        Assert.Equal(1, wins());

        // The sweep pays as much as that fight, including everything that fell out of the boss.
        var hammers = Hammers(m_anna);
        Assert.Equal(None, AutoWin());
        Assert.Equal(hammers - 1, Hammers(m_anna));
        Assert.True(between.Gold > before.Gold && between.Tea > before.Tea);
        Assert.Equal((between.Gold - before.Gold, between.Tea - before.Tea), (Purse().Gold - between.Gold, Purse().Tea - between.Tea));
        Assert.Equal(2, wins());
        m_rig.Clock.Advance(TimeSpan.FromDays(8));
        Assert.Equal(AutoWinForbidden, AutoWin());

        (int Gold, int Tea) Purse() => (m_anna.Player.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY), Tea(m_anna));

        PlayerDataResponseStatus AutoWin(int? encounterTID = null) => Send(m_anna, new()
        {
            EncounterTID = encounterTID ?? m_sow, Owner = new GuildBossFightEncounterOwner(m_sow), Result = EncounterResultType.AutoWin,
        }).Status;
    }

    [Fact]
    public void A_fight_is_rejected_for_another_guild_or_another_boss_or_without_a_key()
    {
        Assert.Equal(InvalidGuildBossFight, Ask(m_anna, TestContent.Id("encounters/candle-row/the-paperweight")).Status);
        Assert.Equal(GuildErrorCode.CallerNotInThisGuild, Ask(m_anna, m_sow, guildID: "another").GuildError!.ErrorCode);
        Assert.Equal(GuildErrorCode.CallerNotInAnyGuild, Ask(new(m_rig), m_sow).GuildError!.ErrorCode);
        while (Hammers(m_anna) > 0)
            Enter(m_anna);
        Assert.Equal(CantAfford, Ask(m_anna, m_sow).Status);
    }

    private static int Hammers(GuildWire player) => player.Player.Session.GetBalance(HAMMERS);

    private static int Tea(GuildWire player) => player.Player.Session.GetBalance("ZL-MORV2-BASIC-100");

    private GuildBossFightPlayerSaveData.GuildBossFightScore ScoreOf(CollectedGuildBossFightData data, GuildWire player) =>
        data.PlayerData.Single(member => member.PlayerID == player.ID).GetEncounterScore(m_sow);

    private CollectedGuildBossFightData Look(GuildWire player) => player.Player.Ask<GuildBossFightResponseMessage>(
        GUILD_API, "GetGuildBossFightInfo", new GuildBossFightRequestMessage(player.GuildID)).GuildBossFightData!;

    private GuildBossFightResponseMessage Ask(GuildWire player, int encounterTID, string guildID = "", bool isPractice = false) =>
        player.Player.Ask<GuildBossFightResponseMessage>(
            GUILD_API, "EnterGuildBossFight", new EnterGuildBossFightRequestMessage(encounterTID, player.Player.Team, guildID, isPractice));

    private void Enter(GuildWire player, bool isPractice = false)
    {
        Assert.Equal(None, Ask(player, m_sow, isPractice: isPractice).Status);
        player.Player.AssertInStep();
    }

    private ProcessEncounterResultsRequestMessage Fight(GuildWire player)
    {
        var session = player.Player.Session;
        return player.Player.Fight(CombatPhaseInitInfo.CreateGuildBossFightInitInfo(
            session, session.Loader.Require<GuildBossFightEncounterTemplate>(m_sow), session.GetTeamByType(m_sow)));
    }

    private static ProcessEncounterResultsResponseMessage Send(GuildWire player, ProcessEncounterResultsRequestMessage report) =>
        player.Player.Ask<ProcessEncounterResultsResponseMessage>(PLAYER_DATA_SERVICE, "ProcessEncounterResults", report);

    private static GuildBossProcessEncounterResultsResponseMessage Report(GuildWire player, ProcessEncounterResultsRequestMessage report)
    {
        var answer = Send(player, report);
        Assert.Equal(None, answer.Status);
        player.Player.AssertInStep();
        return (GuildBossProcessEncounterResultsResponseMessage)answer;
    }

    private void MakeStrong(GuildWire player) => m_rig.Arrange(player.Player, call =>
    {
        foreach (var hero in call.Session.Combatants)
        {
            hero.Progress.m_level = 99;
            hero.Progress.SetHeroRank(5);
        }
    });
}
