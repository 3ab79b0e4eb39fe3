namespace MORV.Tests;

/// <summary>A lesson at one of its taps.</summary>
public abstract class LessonShot(string lesson, params string[] taps) : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call =>
        {
            call.Changes.Give("ZL-MORV2-HERO-YSK");
            call.Changes.Give("ZL-MORV2-DIE-EMBER-COMMON");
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

public sealed class LessonPutTheDieInShot() : LessonShot("put-the-die-in", "BoardHUDUI/m_libraryButton", "ysk-of-the-long-grass", "openSheet", "skillsTab");

public sealed class LessonTheHubShot() : LessonShot("the-hub")
{
    protected override void Enter(GameRig game) => game.Enter(new HomePhase());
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

/// <summary>A note about the screen that the player has come upon.</summary>
public sealed class LessonElementsShot : IShot
{
    public void Show(GameRig game)
    {
        new TeamAgainstBossShot().Show(game);
        game.Teach("the-ring-of-elements");
        game.RunUntil(() => TutorialServiceManager.Instance.ActiveTutorial is not null);
        game.App.Run(1);
    }
}

/// <summary>It points at the way to choose them.</summary>
public sealed class LessonHardJourneysShot : IShot
{
    public void Show(GameRig game)
    {
        new MapHardOpensShot().Show(game);
        game.Teach("hard-journeys");
        game.RunUntil(() => TutorialServiceManager.Instance.ActiveTutorial is not null);
        game.App.Run(1);
    }
}

public sealed class LessonTheBigTableShot : IShot
{
    public void Show(GameRig game)
    {
        new BigTableShot().Show(game);
        game.Teach("the-big-table");
        game.RunUntil(() => TutorialServiceManager.Instance.ActiveTutorial is not null);
        game.App.Run(1);
    }
}
