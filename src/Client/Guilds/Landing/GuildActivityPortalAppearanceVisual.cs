namespace MORV.Client;

/// <summary>The portal to one of the guild's events. Its lantern is out while the event is closed.</summary>
public sealed class GuildActivityPortalAppearanceVisual : AppearanceVisual
{
    public void SetClosed(bool closed) => AnimatorWrapper?.SetBool("bClosed", closed);
}

/// <summary>An object on the guild's landing map that can be clicked. Its layout defines what a click does.</summary>
public sealed class GuildLandingMapSceneryObjectAppearanceVisual : AppearanceVisual
{
    public event Action? Clicked;

    public void OnClick() => Clicked?.Invoke();
}

/// <summary>The name of an object on the guild's landing map.</summary>
public sealed class GuildMapSceneryObjectUI : AttachedToWorldObjectUI;
