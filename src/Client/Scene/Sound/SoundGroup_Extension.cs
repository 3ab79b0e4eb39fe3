namespace MORV.Client;

/// <summary>Plays authored sounds. None, or one without a name, is silence, and its callback comes at once.</summary>
public static class SoundGroup_Extension
{
    extension(SoundGroup? sound)
    {
        private string Name => sound?.GroupName ?? "";

        private int Bank => sound?.BankID ?? tid.NULL;

        public void Play(ClipFinishedCallback? onClipFinished = null) =>
            AudioManager.OrNone?.Play(sound.Name, sound.Bank, onClipFinished: onClipFinished);

        /// <summary>Heard from where the host is.</summary>
        public void Play(Component? host, ClipFinishedCallback? onClipFinished = null) => sound.Play(host.OrNone()?.Owner, onClipFinished);

        /// <inheritdoc cref="Play(SoundGroup?, Component?, ClipFinishedCallback?)"/>
        public void Play(SceneObject? host, ClipFinishedCallback? onClipFinished = null) =>
            AudioManager.OrNone?.Play(host, sound.Name, sound.Bank, onClipFinished: onClipFinished);

        /// <param name="host">Null: wherever it plays.</param>
        public void Stop(Component? host, float fadeTime = 1) => sound.Stop(host?.Owner, fadeTime);

        /// <param name="host">Null: wherever it plays.</param>
        public void Stop(SceneObject? host = null, float fadeTime = 1)
        {
            // Without a name the manager would stop all sounds of the host.
            if (sound.Name != "")
                AudioManager.OrNone?.Stop(host, sound.Name, fadeTime);
        }

        public void Preload() => AudioManager.OrNone?.Preload(sound.Name, sound.Bank);

        /// <summary>In seconds; 0 where there is nothing to hear.</summary>
        public float GetLength() =>
            sound is SpecificSoundGroup { BankID: tid.NULL } ? 0 : AudioManager.OrNone?.GetClipLength(sound.Name, sound.Bank) ?? 0;
    }
}
