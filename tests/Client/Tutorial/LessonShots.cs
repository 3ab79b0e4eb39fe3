using Platform.Guilds;
using Platform.Login;

namespace MORV.Tests;

/// <summary>A lesson at one of the places where the player has to click.</summary>
public abstract class LessonShot(string lesson, params string[] taps) : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call =>
        {
            call.Changes.Give("ZL-MORV2-HERO-YSK");
            call.Changes.Give("ZL-MORV2-DIE-EMBER-UNCOMMON");
            call.Changes.Give("ZL-MORV2-BASIC-35");
        });
        Enter(game);
        game.Teach(lesson);
        game.RunUntil(() => TutorialServiceManager.Instance.ActiveTutorial is not null);
        game.Click(taps);
        game.App.Run(1);
    }

    protected virtual void Enter(GameRig game)
    {
        game.Enter(new BoardGamePhase(new(game.Session.CurrentCampaignBoard)));
        game.Click("DialogueScene/m_skipButton", "StoryGoalAccept/m_back");
    }
}

public sealed class LessonFirstLightShot() : LessonShot("first-light");

public sealed class LessonWhatIsAGateShot() : LessonShot("what-is-a-gate")
{
    protected override void Enter(GameRig game)
    {
        var player = new BoardPlayer(game);
        player.FightAtFirstGate().CSRWinCombat();
        game.RunUntil(() => UiDriver.Look().Control("CombatSummaryUI/m_back") is not null, 30);
        game.Click("CombatSummaryUI/m_back");
        UiDriver.Click("RewardsUI/m_back");
        player.Await<StoryGoalInfoUI>();
        player.Continue();
    }
}

public sealed class LessonPutTheDieInShot() : LessonShot("put-the-die-in", "BoardHUDUI/m_libraryButton", "ysk-of-the-long-grass", "openSheet", "skillsTab");

/// <summary>The last step of the same lesson, where the die has been picked.</summary>
internal sealed class LessonDieComparedShot : IShot
{
    public void Show(GameRig game)
    {
        new LessonPutTheDieInShot().Show(game);
        for (var click = 0; click < 2; click++)
        {
            game.RunUntil(Pupil.Act);
            game.App.Run(1.5f);
        }
    }
}

public sealed class LessonTheWayHomeShot() : LessonShot("the-way-home")
{
    protected override void Enter(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 1);
        game.ArrangeLessons(lessons => lessons.RemoveCompletedTutorial(TestContent.Id("tutorials/the-hub")));
        new BoardPlayer(game, board: "the-post-road").Continue();
    }
}

public sealed class LessonTheHubShot() : LessonShot("the-hub")
{
    protected override void Enter(GameRig game)
    {
        ForgetTheHub(game);
        _ = new Traveller(game, boardsDone: 1);
    }

    internal static void ForgetTheHub(GameRig game, bool alsoItsLesson = true) => game.ArrangeLessons(lessons =>
    {
        lessons.RemoveCompletedTutorial(TestContent.Id("tutorials/whole-hub"));
        if (alsoItsLesson)
            lessons.RemoveCompletedTutorial(TestContent.Id("tutorials/the-hub"));
    });
}

public sealed class LessonWriteALetterShot() : LessonShot("write-a-letter")
{
    protected override void Enter(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Click("HomeUI/letters");
    }
}

public sealed class LessonTapASkillShot() : LessonShot("tap-a-skill")
{
    protected override void Enter(GameRig game) => new SampleBattle(game, 1, SampleBattle.THREE_HEROES, 1, "pinlet pinlet").Enter().AwaitChoice();
}

/// <summary>Notes on the guild's map that explain its places, and a click on one of them.</summary>
internal abstract class GuildLessonShot(string lesson, params string[] taps) : IShot
{
    public void Show(GameRig game)
    {
        game.EnterAs(GuildMemberRole.OFFICER);
        game.Service.Arrange(LoginIDs.CID, call => call.Transaction.Guilds.Of(call.PlayerID)!.Ziggurat.Begin(call.UtcNow, seed: 5));
        game.RunUntil(() => MORVGuildManager.Instance.ZigguratActivityData is { IsActive: true }, atMost: 60);
        game.Teach(lesson);
        game.Click("HomeUI/guild");
        game.RunUntil(() => TutorialServiceManager.Instance.ActiveTutorial is not null);
        game.Click(taps);
        game.App.Run(1);
    }
}

internal sealed class LessonGuildsShot() : GuildLessonShot("guilds");

internal sealed class LessonGuildsSowShot() : GuildLessonShot("guilds", "DialogPopup/m_acceptButton");

internal sealed class LessonGuildsStairShot() : GuildLessonShot("guilds", "DialogPopup/m_acceptButton", "DialogPopup/m_acceptButton");

internal sealed class LessonStoolStairShot() : GuildLessonShot("the-stool-stair");

/// <summary>A note about a screen that the player sees for the first time.</summary>
/// <param name="isShownAlone">
/// Whether the screen's sample runs without a phase. One is then started first, because lessons don't know the player without it.
/// </param>
internal abstract class NoteShot(string lesson, IShot screen, bool isShownAlone = false) : IShot
{
    public void Show(GameRig game)
    {
        if (isShownAlone)
            game.Enter(new HomePhase());
        screen.Show(game);
        game.Teach(lesson);
        game.RunUntil(() => TutorialServiceManager.Instance.ActiveTutorial is not null);
        game.App.Run(1);
    }
}

internal sealed class NoteDrawerShot() : NoteShot("the-drawer-rattles", new BoardDrawerShot());

internal sealed class NoteFiveStandBetterShot() : NoteShot("five-stand-better", new TeamShot(), isShownAlone: true);

internal sealed class NoteOnTheStairShot() : NoteShot("five-stand-better", new ZigguratTeamShot());

internal sealed class NoteFrontAndBackShot() : NoteShot("front-and-back", new TeamShot(), isShownAlone: true);

internal sealed class NoteElementsShot() : NoteShot("the-ring-of-elements", new TeamAgainstBossShot(), isShownAlone: true);

internal sealed class NoteBackToTheRoadShot() : NoteShot("back-to-the-road", new BagDiceShot());

internal sealed class NoteWearSomethingShot() : NoteShot("wear-something", new BareGearTabShot());

internal sealed class NoteBetterStarShot() : NoteShot("a-better-star", new SkillsShot());

internal sealed class NoteSignpostsShot() : NoteShot("signposts", new BoardSignpostShot());

internal sealed class NoteWagersShot() : NoteShot("wagers", new BoardWagerShot());

internal sealed class NotePassivesShot() : NoteShot("passives", new SkillsShot());

internal sealed class NoteThreadShot() : NoteShot("thread", new TalentsShot());

internal sealed class NoteLocketsShot() : NoteShot("lockets", new RaiseLocketShot());

internal sealed class NoteCellarsShot() : NoteShot("the-cellars", new CellarsShot());

internal sealed class NoteRingOfHeroesShot() : NoteShot("ring-of-heroes", new RingShot());

internal sealed class NoteBigTableShot() : NoteShot("the-big-table", new BigTableShot());

internal sealed class NoteHallsShot() : NoteShot("the-halls", new HallsShot());

internal sealed class NoteBountiesShot() : NoteShot("bounties", new BountiesShot());

internal sealed class NoteCandleShot() : NoteShot("the-candle", new TowerShot());

internal sealed class NoteTournamentsShot() : NoteShot("tournaments", new TournamentShot());

internal sealed class NoteJourneysShot() : NoteShot("journeys", new JourneysShot());

internal sealed class NoteHardJourneysShot() : NoteShot("hard-journeys", new MapHardOpensShot());

internal sealed class NoteVeteranJourneysShot() : NoteShot("veteran-journeys", new MapVeteranOpensShot());

internal sealed class NoteSowShot() : NoteShot("the-sow", new GuildBossShot());
