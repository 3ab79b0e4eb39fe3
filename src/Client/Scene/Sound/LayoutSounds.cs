namespace MORV.Client;

/// <summary>Lets layouts refer to sounds by their names. A name without a sound is an error in the layout.</summary>
public static class LayoutSounds
{
    public static void Register()
    {
        Layouts.AddValue(Read<GlobalSoundGroup>);
        Layouts.AddValue(Read<GenericSoundGroup>);
        Layouts.AddValue(Read<SpecificSoundGroup>);
        Layouts.AddValue(ReadEvent);
        Layouts.AddValue(path => AssetFactory.Instance.LoadAsset<AnimationEventSoundContainer>(path));
    }

    private static T? Read<T>(string text) where T : SoundGroup
    {
        var sound = SoundGroup.Parse(typeof(T), text);
        var assets = AssetFactory.Instance.Assets;
        var hasBank = sound.BankID == tid.NULL || assets.PathOf(sound.BankID) is not null;
        return text == "" || hasBank && assets.Has($"sounds/{sound.GroupName}") ? (T)sound : null;
    }

    /// <summary>Reads "NAME: SOUND, SOUND", or with a context "NAME@4x: SOUND".</summary>
    private static AnimationEventSound? ReadEvent(string text)
    {
        if (text.Split(':', StringSplitOptions.TrimEntries) is not [var head, var names])
            return null;
        var sounds = names.Split(',', StringSplitOptions.TrimEntries).Select(Read<SpecificSoundGroup>).ToList();
        var nameAndContext = head.Split('@');
        return sounds.Contains(null) ? null : new()
        {
            m_eventName = nameAndContext[0],
            m_animationContext = nameAndContext.ElementAtOrDefault(1) ?? "",
            m_soundsToPlay = sounds!,
        };
    }
}
