namespace MORV.Tests;

/// <summary>A player who does what a lesson asks for, and otherwise whatever leads on.</summary>
internal static class Pupil
{
    public static TutorialNodeGraphTemplate? Lesson => TutorialServiceManager.Instance.ActiveTutorial;

    /// <summary>Makes one click.</summary>
    /// <returns>False if there is nothing to do but watch.</returns>
    public static bool Act()
    {
        // A player wouldn't be faster than the service.
        if (TutorialServiceManager.Instance.IsStartingTutorial || Choose(UiDriver.Look()) is not { } control)
            return false;
        UiDriver.Click(control);
        return true;
    }

    /// <summary>While a lesson's veil covers the screen, only the lit control can be clicked.</summary>
    private static VisibleElement? Choose(List<VisibleElement> screen)
    {
        if (Lesson is not null && screen.FindAll(sight => sight.IsControl) is [var lit])
            return lit;
        if (screen.Control(Reflexes.SPEED) is { } speed && !speed.Text.Contains('4'))
            return speed;
        if (screen.Control(Reflexes.AUTO_PLAY) is { } autoPlay && !UiDriver.Find<Toggle>(Reflexes.AUTO_PLAY).IsOn)
            return autoPlay;
        return Reflexes.Next(screen);
    }
}
