namespace MORV.Client;

/// <summary>Sounds for animation events that several animators can share. Defined in <c>content/audio/events</c>.</summary>
[CreateETLObjectType("animationeventsoundcontainer")]
public sealed class AnimationEventSoundContainer : TemplateObject
{
    [DataSheetField("eventSounds")] [ReorderableListField] private readonly List<AnimationEventSound> m_eventSounds = [];

    public List<AnimationEventSound> EventSounds => m_eventSounds;
}
