using Platform.Guilds;

namespace MORV.Tests;

public abstract class GuildBossScreenShot(Action open) : IShot
{
    public void Show(GameRig game)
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

public sealed class GuildBossHowItWorksShot() : GuildBossScreenShot(() => HowItWorksUI.OpenUI(MORVUISettings.Instance.m_guildBossHowItWorksUITID));
