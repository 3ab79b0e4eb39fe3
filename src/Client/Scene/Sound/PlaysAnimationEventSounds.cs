namespace MORV.Client;

/// <summary>Plays sounds for the events "TriggerAudioEvent(NAME)" of the animator on the same object.</summary>
public abstract class PlaysAnimationEventSounds : Component
{
    [FromLayout] private readonly bool m_logAudioEvents;

    private LinkedListNode<PlaysAnimationEventSounds>? m_node;
    private bool m_muted;

    /// <summary>A marker for debugging the sounds of this component. The game itself ignores it.</summary>
    public bool LogAudioEvents => m_logAudioEvents;

    /// <summary>While true, no sounds are started. Setting it fades out those that are playing.</summary>
    public bool MuteSounds
    {
        get => m_muted;
        set
        {
            if (value && !m_muted)
                StopAll();
            m_muted = value;
        }
    }

    /// <summary>Selects among the entries of an event. A battle sets its speed here.</summary>
    public string? ActiveContext { get; set; }

    /// <summary>Null if there are none.</summary>
    protected abstract List<AnimationEventSound>? EventSounds { get; }

    public void StopAll() => AnimationEventSound.StopAll(EventSounds ?? [], Owner);

    [AnimatorEvent]
    public void TriggerAudioEvent(string eventName) =>
        AnimationEventSound.PerformAnimationEventSound(eventName, EventSounds ?? [], m_muted, ActiveContext, this);

    protected override void OnCreated()
    {
        m_node = AnimationEventSound.Add(this);
        EventSounds?.Sort(AnimationEventSound.CompareEventSounds);
    }

    protected override void OnStarted() => AnimationEventSound.Preload(EventSounds ?? []);

    protected override void OnDestroyed() => AnimationEventSound.Remove(m_node);
}

/// <summary>Has a list of its own, which a layout writes as "Open: unfold, page; Close@4x: tab".</summary>
public sealed class AnimationEventSoundBehavior : PlaysAnimationEventSounds
{
    [FromLayout] private readonly List<AnimationEventSound> m_eventSounds = [];

    protected override List<AnimationEventSound> EventSounds => m_eventSounds;
}

/// <summary>Uses the list of a file.</summary>
public sealed class AnimationEventSoundContainerBehavior : PlaysAnimationEventSounds
{
    [FromLayout] private readonly AnimationEventSoundContainer? m_container;

    protected override List<AnimationEventSound>? EventSounds => m_container?.EventSounds;
}
