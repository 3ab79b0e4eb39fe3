namespace MORV.Client;

/// <summary>The sound of a place: one that plays all the time while it's active, and others now and then.</summary>
public sealed class AmbientSoundEmitter : Component
{
    /// <summary>By how many seconds the pauses vary at least, because regular sounds would be heard as a beat.</summary>
    private const float MINIMUM_DELAY_RANGE = 2;

    [FromLayout] private readonly SpecificSoundGroup? m_ambientSound;
    [FromLayout] private readonly float m_ambientFadeOutTime = 0.5f;
    [FromLayout] private readonly List<SpecificSoundGroup> m_oneOffSounds = [];

    /// <summary>Whether its occasional sounds are only heard while the <see cref="AmbientSoundEmitterManager"/> has chosen it.</summary>
    [FromLayout] private readonly bool m_autoManaged;

    [FromLayout] private float m_minimumRepeatDelay = 2, m_maximumRepeatDelay = 10;

    private float m_ambientVolume = 1, m_oneOffSoundVolume = 1;
    private double m_nextSoundTime;
    private int m_lastSoundIndex = -1;

    public float AmbientMinimumDelay { get => m_minimumRepeatDelay; set => m_minimumRepeatDelay = Math.Max(value, 0); }

    public float AmbientMaximumDelay { get => m_maximumRepeatDelay; set => m_maximumRepeatDelay = Math.Max(value, 0); }

    public float AmbientVolume { get => m_ambientVolume; set => m_ambientVolume = Math.Clamp(value, 0, 1); }

    public float OneOffVolume { get => m_oneOffSoundVolume; set => m_oneOffSoundVolume = Math.Clamp(value, 0, 1); }

    /// <summary>Whether the validator accepts all its sounds.</summary>
    [PublicAPI]
    public bool ValidateSounds(Predicate<SpecificSoundGroup> validator) =>
        (m_ambientSound is null || validator(m_ambientSound)) && m_oneOffSounds.TrueForAll(validator);

    /// <summary>Returns a random time for the next occasional sound, in game time.</summary>
    public double GetNextSoundTime() => Clock.Now + m_minimumRepeatDelay
        + VisualRandom.Shared.NextDouble() * Math.Max(m_maximumRepeatDelay - m_minimumRepeatDelay, MINIMUM_DELAY_RANGE);

    protected override void OnActivated()
    {
        m_nextSoundTime = GetNextSoundTime();
        if (m_ambientSound is not null)
            Play(m_ambientSound, m_ambientVolume);
    }

    protected override void OnStarted()
    {
        if (m_autoManaged)
            AmbientSoundEmitterManager.Instance.AddEmitter(this);
    }

    protected override void OnUpdate()
    {
        if (Clock.Now < m_nextSoundTime || m_oneOffSounds.Count == 0)
            return;
        m_nextSoundTime = GetNextSoundTime();
        if (m_autoManaged && AmbientSoundEmitterManager.Instance.ActiveEmitter != this)
            return;
        m_lastSoundIndex = PickSoundIndex();
        Play(m_oneOffSounds[m_lastSoundIndex], m_oneOffSoundVolume);
    }

    protected override void OnDeactivated()
    {
        if (!AudioManager.HasInstance)
            return;
        m_oneOffSounds.ElementAtOrDefault(m_lastSoundIndex).Stop(Owner);
        m_ambientSound.Stop(Owner, m_ambientFadeOutTime);
    }

    protected override void OnDestroyed()
    {
        if (m_autoManaged && AmbientSoundEmitterManager.HasInstance)
            AmbientSoundEmitterManager.Instance.RemoveEmitter(this);
    }

    /// <summary>Picks a sound at random, but never the last one again if there are others.</summary>
    private int PickSoundIndex()
    {
        var count = m_oneOffSounds.Count;
        if (count <= 2)
            return (m_lastSoundIndex + 1) % count;
        return m_lastSoundIndex < 0 ? VisualRandom.Shared.Next(count) : (m_lastSoundIndex + VisualRandom.Shared.Next(1, count)) % count;
    }

    private void Play(SoundGroup sound, float volume) => AudioManager.OrNone?.Play(Owner, sound.GroupName, sound.BankID, volume);
}
