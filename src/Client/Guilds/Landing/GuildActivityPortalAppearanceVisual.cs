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

/// <summary>The name of a thing on the guild's grounds. A click on it is one on the thing.</summary>
public sealed class GuildMapSceneryObjectUI : AttachedToWorldObjectUI
{
    private GuildLandingMapSceneryObjectAppearanceVisual? m_thing;

    protected override bool TakesClicks => true;

    public override void Init(AppearanceVisual visual, Vector3 anchorOffset, BaseCamera? camera)
    {
        base.Init(visual, anchorOffset, camera);
        m_thing = visual.GetNodeNamed(m_nodeName)?.GetAbove<GuildLandingMapSceneryObjectAppearanceVisual>();
    }

    private void OnClicked() => m_thing?.OnClick();
}
