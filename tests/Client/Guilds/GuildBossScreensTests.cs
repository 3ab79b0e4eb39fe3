using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Tests;

/// <summary>From the guild's grounds to its boss, and into the fight.</summary>
public sealed class GuildBossScreensTests : IDisposable
{
    private const string HAMMERS = "ZL-MORV2-BASIC-97";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_sow_is_practised_on_for_nothing_and_a_fight_costs_a_hammer()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild");
        CoreManagers.FindManager<IGuildEvents>()!.OpenGuildBoss();
        m_game.Rest();
        Assert.Equal(4, Scene.All<CharacterEntry>().Count(entry => entry.IsLive && entry.Owner.GetAbove<GuildBossUI>() is not null));
        // All hammers are there, so days pass without a refill; the next one is still to come.
        m_game.Advance(TimeSpan.FromDays(2));
        m_game.Rest();
        Assert.DoesNotContain(" 0:00", Labels.TextOf("m_keyRegenTimerText"));

        m_game.Arrange(call => call.Changes.Charge([new(HAMMERS, call.Session.GetBalance(HAMMERS))], "test"));
        m_game.Click("m_autoWinFightButtons/m_nonInteractableAnchor");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughVipUI>(), "whoever may not sweep needn't wait for hammers");
        UIManager.CloseUI(UIManager.Instance.GetUI<NotEnoughVipUI>());

        // Trying again after a refusal practises, too.
        var refusal = SerializerBridge.ToJson(new GuildBossFightResponseMessage { Status = PlayerDataResponseStatus.SaveError });
        m_game.Web.Answer("EnterGuildBossFight", new JObject { ["status"] = 0, ["statusMessage"] = "", ["result"] = refusal }.ToString());
        m_game.Click("GuildBossUI/fight", "CharacterSelectionUI/m_practice");
        m_game.Web.Answer("EnterGuildBossFight", null);
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat: not null });
        Assert.Equal((0, true), (GameManager.Session.GetBalance(HAMMERS), ((CombatPhase)GameManager.Instance.CurrentGamePhase!).InitInfo!.IsPractice));
        m_game.AssertInStep();

        // Whoever leaves can't say that she has had enough.
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant.Waiting: true }, 60);
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.OnPlayerQuitCombat();
        m_game.RunUntil(UIManager.Instance.IsOpen<CombatSummaryUI>, 30);
        Assert.StartsWith("She is still standing", Labels.TextOf("CombatSummaryUI/m_verdict"));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(5, false)] // on a Sunday: with them comes a new week, in which nobody has beaten her yet
    public void New_hammers_open_the_way_to_sweep_at_once(int daysLater, bool isOpen)
    {
        const string SWEEP = "GuildBossUI/m_autoWinFightButtons/m_interactableAnchor";
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Advance(TimeSpan.FromDays(daysLater));
        m_game.Arrange(call =>
        {
            var boss = new GuildBoss(call.Transaction, call.Transaction.Guilds.Of(call.PlayerID)!);
            boss.Score(call.PlayerID, boss.Week, call.Session.GuildSettings.m_guildBossEncounters[0], 5000, null, [new(Roster.GOLD, 100)], []);
            Traveller.MakePatron(call.Session);
            call.Changes.Charge([new(HAMMERS, call.Session.GetBalance(HAMMERS))], "test");
        });
        m_game.Click("HomeUI/guild");
        CoreManagers.FindManager<IGuildEvents>()!.OpenGuildBoss();
        m_game.Rest();
        Assert.Null(Hand.Look().Control(SWEEP));

        m_game.Advance(TimeSpan.FromHours(4));
        m_game.RunUntil(() => m_game.Session.GetBalance(HAMMERS) > 0, 30);
        m_game.Rest();
        Assert.Equal(isOpen, Hand.Look().Control(SWEEP) is not null);
    }

    [Fact]
    public void An_open_ranking_goes_on_with_the_next_week()
    {
        new GuildBossRankingShot().Show(m_game);
        Assert.False(Hand.The<SceneObject>("GuildBossFightLeaderboardUI/m_emptyNote").IsActive);
        m_game.Advance(TimeHelpers.DateTimeForUnixSeconds(MORVGuildManager.Instance.GuildBossFightData!.ScheduledEndTime) - m_game.Service.Clock.UtcNow);
        m_game.RunUntil(() => Hand.The<SceneObject>("GuildBossFightLeaderboardUI/m_emptyNote").IsActive);
        Assert.DoesNotContain("Time is up", Labels.TextOf("GuildBossFightLeaderboardUI/m_timeRemainingText"));
    }
}
