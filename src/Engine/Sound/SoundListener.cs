namespace Engine;

/// <summary>Where sounds are heard from; the last live one counts. Without one, all are near.</summary>
public sealed class SoundListener : Component
{
    internal override void WhenActivated() => App.Current.Sound.Listeners.Add(this);

    internal override void WhenDeactivated() => App.Current.Sound.Listeners.Remove(this);
}
