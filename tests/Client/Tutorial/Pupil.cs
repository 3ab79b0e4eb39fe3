namespace MORV.Tests;

/// <summary>Does what a lesson asks for, and otherwise whatever leads on.</summary>
internal static class Pupil
{
    public static TutorialNodeGraphTemplate? Lesson => TutorialServiceManager.Instance.ActiveTutorial;

    /// <summary>One click.</summary>
    /// <returns>False: there is nothing to do but watch.</returns>
    public static bool Act()
    {
        // Nobody is quicker than the service.
        if (TutorialServiceManager.Instance.IsStartingTutorial || Choose(Hand.Look()) is not { } control)
            return false;
        Hand.Click(control);
        return true;
    }

    /// <summary>Behind a veil nothing but the lit control can be reached.</summary>
    private static Sight? Choose(List<Sight> screen)
    {
        if (Lesson is not null && screen.FindAll(sight => sight.IsControl) is [var lit])
            return lit;
        if (screen.Control(Reflexes.SPEED) is { } speed && !speed.Text.Contains('4'))
            return speed;
        if (screen.Control(Reflexes.AUTO_PLAY) is { } autoPlay && !Hand.The<Toggle>(Reflexes.AUTO_PLAY).IsOn)
            return autoPlay;
        return Reflexes.Next(screen);
    }
}
