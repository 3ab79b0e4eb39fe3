namespace MORV.Client;

/// <summary>The sounds of an animator's events, for all who share them; written in <c>content/audio/events</c>.</summary>
[CreateETLObjectType("animationeventsoundcontainer")]
public sealed class AnimationEventSoundContainer : TemplateObject
{
    [DataSheetField("eventSounds")] [ReorderableListField] private readonly List<AnimationEventSound> m_eventSounds = [];

    public List<AnimationEventSound> EventSounds => m_eventSounds;
}
