namespace MORV.Client;

/// <summary>The sound of a figure's steps. Disabling it makes them silent.</summary>
public sealed class FootstepSound : Component
{
    public void Play()
    {
        if (Enabled)
            AudioManager.PlaySound("hop", volume: 0.4f);
    }
}
