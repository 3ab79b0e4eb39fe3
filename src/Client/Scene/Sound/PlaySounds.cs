namespace MORV.Client;

/// <summary>Plays its sounds when its object comes or goes.</summary>
public abstract class PlaySounds : Component, IPrecache
{
    private readonly List<SpecificSoundGroup> m_sounds = [];

    public void OnPrecache(bool async) => m_sounds.ForEach(sound => sound.Preload());

    /// <summary>Silent for a copy that only wakes to fill a pool.</summary>
    public void PlaySound()
    {
        if (PrefillHelper.Caching)
            return;
        foreach (var sound in m_sounds)
            sound.Play(Owner);
    }

    protected override void OnCreated() => OnPrecache(async: false);
}

public sealed class PlaySoundsOnEnable : PlaySounds
{
    protected override void OnActivated() => PlaySound();
}

public sealed class PlaySoundsOnDisable : PlaySounds
{
    protected override void OnDeactivated() => PlaySound();
}
