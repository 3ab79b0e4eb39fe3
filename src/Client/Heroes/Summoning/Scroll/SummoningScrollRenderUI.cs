namespace MORV.Client;

/// <summary>Shows the scroll of a portal over the teaser screen, and notifies that screen of the scroll's progress.</summary>
public sealed class SummoningScrollRenderUI : Component
{
    public const int MAX_VFX_INDEX = 4;
    public const string VFX_INTEGER_NAME = "iStars";
    private const string OPEN_SCROLL_TRIGGER_NAME = "tActivate";

    [FromLayout] private readonly SummoningScrollRenderPanel m_summoningScrollRender = null!;

    private Action? m_onScrollArrivalComplete, m_onScrollOpeningComplete;
    private Action<bool>? m_activateSkipButton;

    /// <param name="numStars">The starting rank of the best hero in the scroll.</param>
    /// <param name="activateSkipButton">Called with whether the scroll can be skipped, whenever that changes.</param>
    /// <returns>Null if the portal has no scroll to show.</returns>
    public static SummoningScrollRenderUI? OpenUI(
        int summoningTID, int numStars, Action onScrollArrivalComplete, Action<bool> activateSkipButton)
    {
        if (Session.Loader.LoadAsset<SummoningTemplate>(summoningTID) is not { } portal
            || UIManager.OpenTracked<SummoningScrollRenderUI>(MORVUISettings.Instance.SummoningScrollRenderUITID) is not { } screen)
            return null;

        screen.Initialize(portal, numStars, onScrollArrivalComplete, activateSkipButton);
        if (screen.m_summoningScrollRender.Visual is not null)
            return screen;
        UIManager.CloseUI(screen);
        return null;
    }

    public static int GetVFXIndex(int numStars) => Math.Clamp(numStars, 0, MAX_VFX_INDEX);

    public void OpenScroll(Action onScrollOpeningComplete)
    {
        m_onScrollOpeningComplete = onScrollOpeningComplete;
        m_summoningScrollRender.SetTrigger(OPEN_SCROLL_TRIGGER_NAME);
        AudioManager.PlaySound("unfold");
    }

    public void ScrollArrivalComplete() => m_onScrollArrivalComplete?.Invoke();

    public void ScrollOpeningComplete() => m_onScrollOpeningComplete?.Invoke();

    public void ActivateSkipButton() => m_activateSkipButton?.Invoke(true);

    public void DeactivateSkipButton() => m_activateSkipButton?.Invoke(false);

    public void Initialize(SummoningTemplate portal, int numStars, Action onScrollArrivalComplete, Action<bool> activateSkipButton)
    {
        m_onScrollArrivalComplete = onScrollArrivalComplete;
        m_onScrollOpeningComplete = null;
        m_activateSkipButton = activateSkipButton;
        m_summoningScrollRender.Initialize(this, portal);
        m_summoningScrollRender.SetInteger(VFX_INTEGER_NAME, GetVFXIndex(numStars));
        AudioManager.PlaySound("letter");
    }

    protected override void OnDeactivated()
    {
        m_onScrollArrivalComplete = null;
        m_onScrollOpeningComplete = null;
        m_activateSkipButton = null;
    }
}
