namespace MORV.Client;

/// <summary>The sounds to play and stop, and the events to fire, when an animation raises "TriggerAudioEvent(NAME)".</summary>
public sealed class AnimationEventSound : AutoPropertyBase
{
    private static readonly LinkedList<PlaysAnimationEventSounds> sm_behaviors = [];
    private static bool sm_disabled;

    [DataSheetField("eventName")] public string m_eventName = "";

    /// <summary>The entry only applies while the component has this context, such as "4x". Empty if it always applies.</summary>
    [DataSheetField("animationContext")] public string m_animationContext = "";

    [DataSheetField("globalSounds")] [ReorderableListField] public List<GlobalSoundGroup> m_globalSoundsToPlay = [];
    [DataSheetField("soundsToPlay")] [ReorderableListField] public List<SpecificSoundGroup> m_soundsToPlay = [];
    [DataSheetField("soundsToStop")] [ReorderableListField] public List<StopSoundInfo> m_soundsToStop = [];
    [DataSheetField("audioTriggers"), AudioCustomEvent] public List<string> m_audioTriggers = [];

    static AnimationEventSound() => AppStatics.OnReset(() =>
    {
        sm_behaviors.Clear();
        sm_disabled = false;
    });

    /// <summary>While true, animations start no sounds. Setting it fades out those that are playing.</summary>
    public static bool DisablePlayingSounds
    {
        get => sm_disabled;
        set
        {
            if (sm_disabled == value)
                return;
            sm_disabled = value;
            foreach (var behavior in sm_behaviors.Where(_ => value))
                behavior.StopAll();
        }
    }

    private IEnumerable<SoundGroup> SoundsToPlay => m_soundsToPlay.Concat<SoundGroup>(m_globalSoundsToPlay);

    public static LinkedListNode<PlaysAnimationEventSounds> Add(PlaysAnimationEventSounds behavior) => sm_behaviors.AddLast(behavior);

    public static void Remove(LinkedListNode<PlaysAnimationEventSounds>? node) => node?.List?.Remove(node);

    public static int CompareEventNames(string? a, string? b) => string.Compare(a, b, StringComparison.OrdinalIgnoreCase);

    public static int CompareEventSounds(AnimationEventSound? a, AnimationEventSound? b) => CompareEventNames(a?.m_eventName, b?.m_eventName);

    public static bool IsValidForContext(AnimationEventSound entry, string? context) =>
        entry.m_animationContext == "" || entry.m_animationContext.Equals(context, StringComparison.OrdinalIgnoreCase);

    /// <param name="muted">Whether to skip the sounds to play. Other sounds are still stopped, and events fired.</param>
    public static void PerformAnimationEventSound(string eventName, IReadOnlyList<AnimationEventSound> eventSounds, bool muted,
        string? activeContext, Component host)
    {
        foreach (var entry in eventSounds)
        {
            if (CompareEventNames(entry.m_eventName, eventName) == 0 && IsValidForContext(entry, activeContext))
                entry.Perform(host, plays: !muted && !sm_disabled);
        }
    }

    public static void StopAll(IReadOnlyList<AnimationEventSound> eventSounds, SceneObject host)
    {
        foreach (var sound in eventSounds.SelectMany(entry => entry.SoundsToPlay))
            sound.Stop(host);
    }

    public static void Preload(IReadOnlyList<AnimationEventSound> eventSounds)
    {
        foreach (var entry in eventSounds)
            entry.Preload();
    }

    public void Preload() => m_soundsToPlay.ForEach(sound => sound.Preload());

    private void Perform(Component host, bool plays)
    {
        foreach (var sound in plays ? SoundsToPlay : [])
            sound.Play(host);
        foreach (var stop in m_soundsToStop)
            stop.m_group.Stop(host, stop.m_fadeTimeInSecs);
        foreach (var trigger in m_audioTriggers)
            AudioManager.OrNone?.FireEvent(trigger);
    }
}

/// <summary>A sound that an animation event stops.</summary>
public sealed class StopSoundInfo(float fadeTimeInSecs = 1, GenericSoundGroup? group = null) : AutoPropertyBase
{
    /// <summary>0 to stop at once.</summary>
    [DataSheetField("fadeTime")] public float m_fadeTimeInSecs = fadeTimeInSecs;

    [DataSheetField("group")] public GenericSoundGroup? m_group = group;
}

/// <summary>Marks a field that names events for <see cref="AudioManager.FireEvent"/>.</summary>
public sealed class AudioCustomEventAttribute : FieldMarkerAttribute;
