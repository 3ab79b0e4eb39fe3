using Platform.Guilds;
using Platform.Login;

namespace MORV.Tests;

/// <summary>A guild's ziggurat in a certain state, opened from the guild's map.</summary>
public abstract class ZigguratShot(int completeStages, string buff = "wobble", bool isOver = false, params string[] clicks) : IShot
{
    public virtual void Show(GameRig game)
    {
        game.EnterAs(GuildMemberRole.OFFICER);
        game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            var ziggurat = guild.Ziggurat;
            var now = call.UtcNow;
            var members = guild.Members.FindAll(member => member.PlayerID != call.PlayerID);
            ziggurat.Begin(now.AddHours(-6), seed: 5);
            ziggurat.Data.m_activityData!.m_stage2MetaBuffTID = TestContent.Id($"settings/meta-buffs/{buff}");
            for (var stage = 1; stage <= completeStages; stage++)
                ziggurat.Complete(stage, now.AddHours(-2));
            foreach (var (index, member) in members.Take(5).Index())
            {
                if (ziggurat.OpenEncounters is not [_, ..] open)
                    break;
                var team = new ZigguratCombatTeam();
                foreach (var (place, hero) in call.Transaction.World.Population.PreviewOf(call.Transaction.World.Population.Find(member.PlayerID)!).Combatants.Index())
                    team.Place(hero, place);
                var enemy = open[Math.Min(index / 2, open.Count - 1)];
                ziggurat.Attack(member.PlayerID, enemy, team, now.AddMinutes(-1));
                if (index < 4)
                    ziggurat.Settle(member.PlayerID, enemy.m_encounterGUID, won: index < 3 && completeStages < 2, new Dictionary<int, float> { [1] = 0.15f }, new Dictionary<int, long> { [1] = 1200 + index * 700 }, 1900 + index * 800, now);
            }
            ziggurat.PlayerOf(call.PlayerID); // a player who has only looked at it
            if (isOver)
                ziggurat.End(now);
        });
        game.Click("HomeUI/guild");
        MORVGuildManager.Instance.ForceZigguratPoll();
        game.RunUntil(() => MORVGuildManager.Instance.ZigguratActivityData is not null && GuildManager.Instance.HasLocalPlayerInfo);
        UiDriver.Click(Ways.Pressable().Control("grounds/stair")!.Value);
        game.Rest();
        foreach (var click in clicks)
            game.Click(click);
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }
}

public sealed class ZigguratStoolsShot() : ZigguratShot(0);

/// <summary>The enemy who decides the fight has just fallen, and the others are still standing.</summary>
public sealed class ZigguratFightWonShot : IShot
{
    public void Show(GameRig game)
    {
        new ZigguratStoolsShot().Show(game);
        game.Click("ZigguratUI/m_initialInteractableAnchor", "EncounterInProgressUI/confirm", "CharacterSelectionUI/m_fight");
        game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant.Waiting: true }, 60);
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.CSRSetCombatantHealth(CombatTeamID.Enemy, 1, 0);
        game.App.Run(0.7f);
    }
}

public sealed class ZigguratChairsShot() : ZigguratShot(1);

/// <summary>The player can add Ysk to the team.</summary>
public sealed class ZigguratTeamShot() : ZigguratShot(2, "wobble", false, "ZigguratUI/m_initialInteractableAnchor")
{
    public override void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Give("ZL-MORV2-HERO-YSK"));
        base.Show(game);
    }
}

public sealed class ZigguratSpringsShot() : ZigguratShot(1, "springs");

public sealed class ZigguratTableShot() : ZigguratShot(2);

public sealed class ZigguratRanksShot() : ZigguratShot(2, "wobble", false, "ZigguratUI/leaderboard");

public sealed class ZigguratHowShot() : ZigguratShot(0, "wobble", false, "ZigguratUI/info");

public sealed class ZigguratRecapShot() : ZigguratShot(2, "one-set", true);

public sealed class ZigguratWhoShot() : ZigguratShot(1, "one-set", true, "ZigguratRecapUI/participants");

public sealed class ZigguratUnlockShot() : ZigguratShot(3, "springs", true, "ZigguratRecapUI/m_again", "ZigguratHowItWorksUI/m_back");
