namespace MORV.Client;

/// <summary>What the game's phases need from the tutorial.</summary>
public interface ITutorialService : ICoreManager
{
    /// <summary>Whether a tutorial is running, so that everything else should wait.</summary>
    static bool IsTeaching => CoreManagers.FindManager<ITutorialService>() is { HasActiveTutorial: true };

    /// <summary>Raised when the service has sent the player's tutorial progress, for example when a tutorial has begun or ended.</summary>
    event Action? TutorialStateUpdated;

    bool HasActiveTutorial { get; }

    bool IsStartingTutorial { get; }

    /// <summary>Whether a tutorial that holds back the dice is just starting or ending. In the meantime the player can't roll them.</summary>
    bool IsTutorialDue => false;

    bool HasQueuedTutorials { get; }

    bool IsTutorialCompleteByTID(int tutorialTID) => true;

    bool CanStartQueuedTutorial { get; }

    /// <summary>Called before the game leaves the lobby. Queues the tutorials that the player hasn't completed.</summary>
    void Initialize(MORVTutorialSaveData saveData);

    /// <summary>
    /// Called when a screen opens that has a tutorial. It starts as soon as the player is free for it, unless they have completed it.
    /// </summary>
    void QueueTutorial(int tutorialTID)
    {
    }

    /// <summary>Stops a tutorial, or removes it from the queue. It doesn't count as completed.</summary>
    void AbortTutorial(int tutorialTID)
    {
    }

    /// <summary>Called when the game returns to the title. Stops all tutorials.</summary>
    void MORVShutdown();
}
