namespace MORV.Client;

/// <summary>For a screen that has something to teach.</summary>
public static class TutorialQueue
{
    /// <returns>False: there is nothing to teach, or the player knows it.</returns>
    public static bool TryQueue(int tutorialTID)
    {
        if (tutorialTID == tid.NULL || CoreManagers.FindManager<ITutorialService>() is not { } tutorials
            || tutorials.IsTutorialCompleteByTID(tutorialTID))
            return false;
        tutorials.QueueTutorial(tutorialTID);
        return true;
    }
}
