using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Tests;

/// <summary>The way from the guild's map to its boss, and into the fight.</summary>
public sealed class GuildBossScreensTests : IDisposable
{
    private const string HAMMERS = "ZL-MORV2-BASIC-97";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Practising_against_the_guild_boss_needs_no_key()
    {
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Click("HomeUI/guild");
        CoreManagers.FindManager<IGuildEvents>()!.OpenGuildBoss();
        m_game.Rest();
        Assert.Equal(4, Scene.All<CharacterEntry>().Count(entry => entry.IsLive && entry.Owner.GetAbove<GuildBossUI>() is not null));
        // The player has all hammers, so none is refilled in these days. The timer must still show the next one.
        m_game.Advance(TimeSpan.FromDays(2));
        m_game.Rest();
        Assert.DoesNotContain(" 0:00", Labels.TextOf("m_keyRegenTimerText"));

        m_game.Arrange(call => call.Changes.Charge([new(HAMMERS, call.Session.GetBalance(HAMMERS))], "test"));
        m_game.Click("m_autoWinFightButtons/m_nonInteractableAnchor");
        m_game.Click("MessageBox/confirm");
        m_game.Arrange(call => call.Changes.Give(HAMMERS, 1));
        m_game.Click("m_autoWinFightButtons/m_nonInteractableAnchor", "NotEnoughVipUI/m_back");
        m_game.Arrange(call => call.Changes.Charge([new(HAMMERS, 1)], "test"));

        // A retry after a refusal is still a practice fight.
        var refusal = SerializerBridge.ToJson(new GuildBossFightResponseMessage { Status = PlayerDataResponseStatus.SaveError });
        m_game.Web.Answer("EnterGuildBossFight", new JObject { ["status"] = 0, ["statusMessage"] = "", ["result"] = refusal }.ToString());
        m_game.Click("GuildBossUI/fight", "CharacterSelectionUI/m_practice");
        m_game.Web.Answer("EnterGuildBossFight", null);
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat: not null });
        Assert.Equal((0, true), (GameManager.Session.GetBalance(HAMMERS), ((CombatPhase)GameManager.Instance.CurrentGamePhase!).InitInfo!.IsPractice));
        m_game.AssertInStep();

        // If the player quits, the summary mustn't claim that the boss has had enough, or that the damage counts.
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant.Waiting: true }, 60);
        var combat = ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!;
        combat.SetAutoPlay(true);
        m_game.RunUntil(() => combat.InitInfo.Owner!.GetTotalDamageToMarkedCombatant(combat) > 0, 60);
        combat.OnPlayerQuitCombat();
        m_game.RunUntil(UIManager.Instance.IsOpen<CombatSummaryUI>, 30);
        Assert.StartsWith("She is still standing", Labels.TextOf("CombatSummaryUI/m_verdict"));
        Assert.StartsWith("Damage in practice", Labels.TextOf("CombatSummaryUI/m_damageText"));
        Assert.False(UiDriver.Find<SceneObject>("CombatSummaryUI/m_highScoreAnchor").IsActive);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(5, false)] // a Sunday: with the new hammers a new week begins, in which nobody has beaten her yet
    public void New_keys_enable_the_sweep_at_once(int daysLater, bool isOpen)
    {
        const string SWEEP = "GuildBossUI/m_autoWinFightButtons/m_interactableAnchor";
        m_game.EnterAs(GuildMemberRole.MEMBER);
        m_game.Advance(TimeSpan.FromDays(daysLater));
        m_game.Arrange(call =>
        {
            var boss = new GuildBoss(call.Transaction, call.Transaction.Guilds.Of(call.PlayerID)!);
            boss.Score(call.PlayerID, boss.Week, call.Session.GuildSettings.GuildBossEncounters[0], 5000, null, [new(Roster.GOLD, 100)], []);
            Traveller.MakePatron(call.Session);
            call.Changes.Charge([new(HAMMERS, call.Session.GetBalance(HAMMERS))], "test");
        });
        m_game.Click("HomeUI/guild");
        CoreManagers.FindManager<IGuildEvents>()!.OpenGuildBoss();
        m_game.Rest();
        Assert.Null(UiDriver.Look().Control(SWEEP));

        m_game.Advance(TimeSpan.FromHours(4));
        m_game.RunUntil(() => m_game.Session.GetBalance(HAMMERS) > 0, 30);
        m_game.Rest();
        Assert.Equal(isOpen, UiDriver.Look().Control(SWEEP) is not null);
    }

    [Fact]
    public void The_ranking_lists_the_best_member_first()
    {
        new GuildBossRankingShot().Show(m_game);
        Assert.False(UiDriver.Find<SceneObject>("GuildBossFightLeaderboardUI/m_emptyNote").IsActive);
        var scores = UiDriver.Find<CullToRect>("GuildBossFightLeaderboardUI/m_entryCullToRect")
            .GetCullNodes<GuildLeaderboardItemCullNodeData>().Select(row => row.Score.CurrentScore).ToList();
        Assert.Equal(scores.OrderDescending(), scores);
    }
}
