namespace MORV.Client;

/// <summary>A tutorial that is queued, starting or running, and the context in which it runs.</summary>
public sealed class TutorialEventParticipantPair(TutorialNodeGraphTemplate tutorial, EventParticipant eventParticipant, bool ignoreCompleted)
{
    public TutorialNodeGraphTemplate m_tutorial = tutorial;
    public EventParticipant m_eventParticipant = eventParticipant;

    /// <summary>When its start failed, or <see cref="TutorialServiceManager.EPOCH_START"/> if it didn't.</summary>
    public DateTime m_timeErrored = TutorialServiceManager.EPOCH_START;

    /// <summary>Whether its first step has been evaluated.</summary>
    internal bool HasBegun { get; set; }

    /// <summary>Whether it has run to its end and the service is being notified.</summary>
    public bool m_completed;

    /// <summary>Whether it is played even if the player has already completed it.</summary>
    public bool m_ignoreCompleted = ignoreCompleted;

    /// <summary>The game time, in seconds, before which the service isn't notified again.</summary>
    internal double RetryAt { get; set; }
}
