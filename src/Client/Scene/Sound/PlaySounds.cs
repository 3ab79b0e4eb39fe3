namespace MORV.Client;

/// <summary>Plays its sounds when its object appears or disappears.</summary>
public abstract class PlaySounds : Component, IPrecache
{
    [FromLayout] private readonly List<SpecificSoundGroup> m_sounds = [];

    public void OnPrecache(bool async) => m_sounds.ForEach(sound => sound.Preload());

    /// <summary>Does nothing for a copy that is only activated to fill a pool.</summary>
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

/// <summary>Plays its sounds when the screen on the same object begins to close. Once it has closed, it would be too late.</summary>
public sealed class PlaySoundsOnClose : PlaySounds
{
    private UIScreen? m_screen;

    protected override void OnActivated()
    {
        m_screen = Owner.Get<UIScreen>();
        m_screen?.OnShow += Follow;
    }

    protected override void OnDeactivated() => m_screen?.OnShow -= Follow;

    private void Follow(bool isShown)
    {
        if (!isShown && m_screen!.State != UIState.Closing)
            PlaySound();
    }
}
