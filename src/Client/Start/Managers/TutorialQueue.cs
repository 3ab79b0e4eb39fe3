namespace MORV.Client;

/// <summary>Queues tutorials for screens that have one.</summary>
public static class TutorialQueue
{
    /// <returns>False if there is no tutorial, or if the player has completed it.</returns>
    public static bool TryQueue(int tutorialTID)
    {
        if (tutorialTID == tid.NULL || CoreManagers.FindManager<ITutorialService>() is not { } tutorials
            || tutorials.IsTutorialCompleteByTID(tutorialTID))
            return false;
        tutorials.QueueTutorial(tutorialTID);
        return true;
    }
}
