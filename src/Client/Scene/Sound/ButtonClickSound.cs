namespace MORV.Client;

/// <summary>The sounds of a <see cref="CoreButton"/>; switched off, it has none.</summary>
public sealed class ButtonClickSound : Component
{
    public void Play(string sound)
    {
        if (Enabled)
            AudioManager.PlaySound(sound);
    }
}
