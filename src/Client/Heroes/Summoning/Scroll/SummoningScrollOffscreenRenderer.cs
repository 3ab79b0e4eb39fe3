namespace MORV.Client;

/// <summary>The rig of a scroll. It passes the events of the scroll's animations on to the screen.</summary>
public sealed class SummoningScrollOffscreenRenderer : AppearanceVisualOffscreenRenderer
{
    private const string END_TRIGGER_NAME = "tEnd";

    private SummoningScrollRenderUI? m_parentUI;

    public void Initialize(SummoningScrollRenderUI parentUI) => m_parentUI = parentUI;

    public void ScrollArrivalComplete() => m_parentUI?.ScrollArrivalComplete();

    public void ScrollOpeningComplete() => m_parentUI?.ScrollOpeningComplete();

    public void ActivateSkipButton() => m_parentUI?.ActivateSkipButton();

    public void DeactivateSkipButton() => m_parentUI?.DeactivateSkipButton();

    /// <summary>Called when the light has faded, so that the scroll can leave.</summary>
    public void VFXComplete() => SetTriggerOnAllVisuals(END_TRIGGER_NAME);

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_parentUI = null;
    }
}
