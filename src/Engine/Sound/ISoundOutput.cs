namespace Engine;

/// <summary>
/// Outputs sounds. Each <see cref="Voice"/> keeps track of the time by itself, so that code that waits for a sound behaves the same in a
/// test.
/// </summary>
public interface ISoundOutput
{
    /// <returns>Null if the clip can't be played.</returns>
    IPlayingSound? Start(SoundClip clip, bool loops);
}

/// <summary>A sound that is being played. It starts with the first <see cref="Set"/>, and ends with its clip.</summary>
public interface IPlayingSound
{
    /// <param name="loudness">1 for the volume of the recording.</param>
    void Set(float loudness, float pitch);

    void Pause(bool paused);

    void Stop();
}

/// <summary>The sound output of headless apps, which plays nothing.</summary>
internal sealed class SilentSoundOutput : ISoundOutput
{
    public IPlayingSound? Start(SoundClip clip, bool loops) => null;
}
