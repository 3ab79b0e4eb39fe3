namespace Engine;

/// <summary>Makes sounds heard. The mixer keeps the time by itself, so whoever waits for a sound goes on alike in a test.</summary>
public interface ISoundOutput
{
    /// <returns>Null: it can't be heard.</returns>
    IPlayingSound? Start(SoundClip clip, bool loops);
}

/// <summary>A sound on its way out of the speaker. It begins with the first <see cref="Set"/>, and ends with its clip.</summary>
public interface IPlayingSound
{
    /// <param name="loudness">1: as it was recorded.</param>
    void Set(float loudness, float pitch);

    void Pause(bool paused);

    void Stop();
}

/// <summary>The headless one.</summary>
internal sealed class SilentSoundOutput : ISoundOutput
{
    public IPlayingSound? Start(SoundClip clip, bool loops) => null;
}
