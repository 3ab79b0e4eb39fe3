namespace MORV.Client;

/// <summary>Beside an animator: makes sounds of its events "TriggerAudioEvent(NAME)".</summary>
public abstract class PlaysAnimationEventSounds : Component
{
    private readonly bool m_logAudioEvents;

    private LinkedListNode<PlaysAnimationEventSounds>? m_node;
    private bool m_muted;

    /// <summary>A mark for whoever looks for a fault in this one's sounds; the game does nothing by it.</summary>
    public bool LogAudioEvents => m_logAudioEvents;

    /// <summary>Switched on, what it has begun fades.</summary>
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

    /// <summary>Chooses among the entries of an event; a battle sets its speed here.</summary>
    public string? ActiveContext { get; set; }

    /// <summary>Null: it has none.</summary>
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

/// <summary>With a list of its own, which a layout writes as "Open: unfold, page; Close@4x: tab".</summary>
public sealed class AnimationEventSoundBehavior : PlaysAnimationEventSounds
{
    private readonly List<AnimationEventSound> m_eventSounds = [];

    protected override List<AnimationEventSound> EventSounds => m_eventSounds;
}

/// <summary>With the list of a file.</summary>
public sealed class AnimationEventSoundContainerBehavior : PlaysAnimationEventSounds
{
    private readonly AnimationEventSoundContainer? m_container;

    protected override List<AnimationEventSound>? EventSounds => m_container?.EventSounds;
}
