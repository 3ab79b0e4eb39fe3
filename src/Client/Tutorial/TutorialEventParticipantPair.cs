namespace MORV.Client;

/// <summary>A lesson that waits, starts or runs, and the context in which it does.</summary>
public sealed class TutorialEventParticipantPair(TutorialNodeGraphTemplate tutorial, EventParticipant eventParticipant, bool ignoreCompleted)
{
    public TutorialNodeGraphTemplate m_tutorial = tutorial;
    public EventParticipant m_eventParticipant = eventParticipant;

    /// <summary>When its start failed; <see cref="TutorialServiceManager.EPOCH_START"/> if it didn't.</summary>
    public DateTime m_timeErrored = TutorialServiceManager.EPOCH_START;

    /// <summary>Its first step holds the player.</summary>
    internal bool HasBegun { get; set; }

    /// <summary>It has run to its end, and the service is being told.</summary>
    public bool m_completed;

    /// <summary>It is played although the player has completed it.</summary>
    public bool m_ignoreCompleted = ignoreCompleted;

    /// <summary>On the game's clock, in seconds: the service isn't told again before.</summary>
    internal double RetryAt { get; set; }
}
