using Platform.Guilds;

namespace MORV.Tests;

public abstract class GuildBossScreenShot(Action open) : IShot
{
    public virtual void Show(GameRig game)
    {
        game.EnterAs(GuildMemberRole.MEMBER);
        game.Advance(TimeSpan.FromDays(2));
        game.Click("HomeUI/guild");
        CoreManagers.FindManager<IGuildEvents>()!.OpenGuildBoss();
        game.Rest();
        open();
        game.Rest();
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }
}

public sealed class GuildBossShot() : GuildBossScreenShot(() => { });

public sealed class GuildBossRankingShot() : GuildBossScreenShot(() =>
    new GuildBossFightEncounterOwnerOnScreen(new(TestContent.Id("encounters/guild/the-sow-of-savings"))).OpenLeaderboard());

public sealed class GuildBossHowItWorksShot() : GuildBossScreenShot(() => HowItWorksUI.OpenUI(MORVUISettings.Instance.GuildBossHowItWorksUITID));

/// <summary>Choosing the team for the guild boss, with more heroes than fit into the row beside "Practise".</summary>
public sealed class GuildBossTeamShot() : GuildBossScreenShot(() => { })
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        TeamShot.Unlock(
            game, "ysk-of-the-long-grass", "sir-bristlecomb", "lady-hareway", "hroda-stormbell", "captain-skerry", "bodo-kettle",
            "urg-nine-songs", "button", "sister-ombeline", "countess-russet");
        game.Click("GuildBossUI/fight");
        game.Rest();
    }
}
