namespace MORV.Client;

/// <summary>Plays authored sounds. Null, or a sound without a name, plays nothing and calls back at once.</summary>
public static class SoundGroup_Extension
{
    extension(SoundGroup? sound)
    {
        private string Name => sound?.GroupName ?? "";

        private int Bank => sound?.BankID ?? tid.NULL;

        public void Play(ClipFinishedCallback? onClipFinished = null) =>
            AudioManager.OrNone?.Play(sound.Name, sound.Bank, onClipFinished: onClipFinished);

        /// <summary>Plays the sound at the host, and follows it.</summary>
        public void Play(Component? host, ClipFinishedCallback? onClipFinished = null) => sound.Play(host.OrNone()?.Owner, onClipFinished);

        /// <inheritdoc cref="Play(SoundGroup?, Component?, ClipFinishedCallback?)"/>
        public void Play(SceneObject? host, ClipFinishedCallback? onClipFinished = null) =>
            AudioManager.OrNone?.Play(host, sound.Name, sound.Bank, onClipFinished: onClipFinished);

        /// <param name="host">Null to stop the sound wherever it plays.</param>
        public void Stop(Component? host, float fadeTime = 1) => sound.Stop(host?.Owner, fadeTime);

        /// <param name="host">Null to stop the sound wherever it plays.</param>
        public void Stop(SceneObject? host = null, float fadeTime = 1)
        {
            // Without a name the manager would stop all sounds of the host.
            if (sound.Name != "")
                AudioManager.OrNone?.Stop(host, sound.Name, fadeTime);
        }

        public void Preload() => AudioManager.OrNone?.Preload(sound.Name, sound.Bank);

        /// <summary>Returns the length in seconds, or 0 if there is nothing to hear.</summary>
        public float GetLength() =>
            sound is SpecificSoundGroup { BankID: tid.NULL } ? 0 : AudioManager.OrNone?.GetClipLength(sound.Name, sound.Bank) ?? 0;
    }
}
