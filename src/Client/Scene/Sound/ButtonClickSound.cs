namespace MORV.Client;

/// <summary>The sounds of a <see cref="CoreButton"/>. Disabling it makes the button silent.</summary>
public sealed class ButtonClickSound : Component
{
    public void Play(string sound)
    {
        if (Enabled)
            AudioManager.PlaySound(sound);
    }
}
