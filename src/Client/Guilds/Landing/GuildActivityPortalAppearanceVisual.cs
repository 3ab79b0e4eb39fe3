namespace MORV.Client;

/// <summary>The way to one of the guild's events. While it is closed, it lies folded.</summary>
public sealed class GuildActivityPortalAppearanceVisual : AppearanceVisual
{
    public void SetClosed(bool closed) => AnimatorWrapper?.SetBool("bClosed", closed);
}

/// <summary>A thing on the guild's grounds that can be clicked. Its layout says what that does.</summary>
public sealed class GuildLandingMapSceneryObjectAppearanceVisual : AppearanceVisual
{
    public event Action? Clicked;

    public void OnClick() => Clicked?.Invoke();
}

/// <summary>A name over something on the guild's grounds.</summary>
public sealed class GuildMapSceneryObjectUI : AttachedToWorldObjectUI;
