namespace MORV.Client;

/// <summary>What the phases ask of the tutorial.</summary>
public interface ITutorialService : ICoreManager
{
    /// <summary>Somebody is just being taught something; others hold back.</summary>
    static bool IsTeaching => CoreManagers.FindManager<ITutorialService>() is { HasActiveTutorial: true };

    /// <summary>A tutorial has begun or ended.</summary>
    event Action? TutorialStateUpdated;

    bool HasActiveTutorial { get; }

    bool IsStartingTutorial { get; }

    /// <summary>A tutorial that holds the player is just coming or going. What it is about must wait until the player has read it.</summary>
    bool IsTutorialDue => false;

    bool HasQueuedTutorials { get; }

    bool IsTutorialCompleteByTID(int tutorialTID) => true;

    bool CanStartQueuedTutorial { get; }

    /// <summary>The player leaves the title: what they haven't completed is queued.</summary>
    void Initialize(MORVTutorialSaveData saveData);

    /// <summary>A screen is open that has one. It starts when the player is free for it, unless it is completed.</summary>
    void QueueTutorial(int tutorialTID)
    {
    }

    /// <summary>It is broken off, or waits no longer. The player hasn't completed it.</summary>
    void AbortTutorial(int tutorialTID)
    {
    }

    /// <summary>The game returns to the title: all tutorials are broken off.</summary>
    void MORVShutdown();
}
