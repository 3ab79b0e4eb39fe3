namespace Engine;

/// <summary>The place where sounds are heard. Of several, the one that became live last is used; without any, all sounds are near.</summary>
public sealed class SoundListener : Component
{
    internal override void WhenActivated() => App.Current.Sound.Listeners.Add(this);

    internal override void WhenDeactivated() => App.Current.Sound.Listeners.Remove(this);
}
