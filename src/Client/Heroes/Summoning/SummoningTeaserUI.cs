namespace MORV.Client;

/// <summary>
/// Shows the summoning scroll arriving, still sealed. A click opens it; then the heroes are revealed, or the summary follows if there are
/// none.
/// </summary>
public sealed class SummoningTeaserUI : Component
{
    private const string RE_SHOW_BOOL = "bReShow";

    [FromLayout] private readonly SealingWax m_waxGlow = null!;
    [FromLayout] private readonly SceneObject m_tapToContinueAnchor = null!, m_skipButtonAnchor = null!;

    private readonly List<CombatantModification> m_combatantMods = [];
    private SummoningDisplayInfos? m_displayInfos;
    private SummoningInfo m_summoningInfo;
    private SummoningScrollRenderUI? m_scrollRenderUI;
    private int m_maxNumStars;
    private bool m_scrollArrivalComplete, m_scrollOpened;

    /// <param name="reShow">Whether the player has summoned again: the screen is dark already, and the scroll appears at once.</param>
    public static SummoningTeaserUI? OpenUI(
        SummoningDisplayInfos? displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo info, bool reShow)
    {
        var screen = displayInfos is null
            ? null
            : UIManager.OpenTracked<SummoningTeaserUI>(MORVUISettings.Instance.SummoningTeaserUITID);
        screen?.Initialize(displayInfos!, combatantMods, info, reShow);
        return screen;
    }

    public void Initialize(
        SummoningDisplayInfos displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo info, bool reShow)
    {
        m_displayInfos = displayInfos;
        m_summoningInfo = info;
        m_scrollArrivalComplete = false;
        m_scrollOpened = false;
        m_combatantMods.Clear();
        m_combatantMods.AddRange(combatantMods ?? []);
        m_tapToContinueAnchor.IsActive = false;
        m_skipButtonAnchor.IsActive = false;
        UIUtils.SetBool(Owner.Get<Animator>(), RE_SHOW_BOOL, reShow);
        UIUtils.UpdateAnimator(Owner.Get<Animator>());
        SetMaxNumStars();
        m_waxGlow.Initialize(m_maxNumStars);
    }

    /// <summary>Finds the starting rank of the best hero, on which the scroll's look depends.</summary>
    public void SetMaxNumStars() =>
        m_maxNumStars = (m_displayInfos?.NormalRewardsUngrouped ?? []).Select(reward => reward.GetStartingRank()).DefaultIfEmpty().Max();

    /// <summary>Starts the scroll's animation. If it can't be shown, the screen goes straight on, because the player has already paid.</summary>
    [AnimatorEvent]
    public void StartSummoningScrollRender()
    {
        m_scrollRenderUI = SummoningScrollRenderUI.OpenUI(
            m_summoningInfo.TemplateTID, m_maxNumStars, OnScrollArrivalComplete, OnActivateSkipButton);
        if (m_scrollRenderUI is null)
            OnScrollTeaseAnimComplete();
    }

    public void OnScrollArrivalComplete()
    {
        m_scrollArrivalComplete = true;
        m_tapToContinueAnchor.IsActive = true;
    }

    public void OnActivateSkipButton(bool value) => m_skipButtonAnchor.IsActive = value;

    /// <summary>Opens the scroll once it has arrived. A second click skips the opening animation.</summary>
    [FromLayout]
    public void OnFullScreenButtonClicked()
    {
        if (!m_scrollArrivalComplete)
            return;

        HideButtons();
        if (m_scrollOpened)
            OnScrollTeaseAnimComplete();
        else
            OpenScroll();
    }

    public void OnScrollTeaseAnimComplete()
    {
        if (m_displayInfos?.NormalRewardsUngrouped.Exists(SummoningRevealUI.IsCombatantCurrency) == true)
            OpenNextScreen(displayInfos => SummoningRevealUI.OpenUI(displayInfos, m_combatantMods, m_summoningInfo));
        else
            OpenSummary();
    }

    [FromLayout]
    public void OnSkipPressed()
    {
        HideButtons();
        OpenSummary();
    }

    public void CloseUI()
    {
        CloseScroll();
        UIManager.CloseBehind(this);
    }

    public void OpenScroll()
    {
        m_scrollOpened = m_scrollRenderUI is not null;
        m_scrollRenderUI?.OpenScroll(OnScrollTeaseAnimComplete);
    }

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        CloseScroll();
        m_displayInfos = null;
    }

    /// <summary>Skips the animation if that is possible. The key press is consumed in any case, so that it doesn't reach the screens below.</summary>
    private bool OnBackPressed()
    {
        if (m_skipButtonAnchor.IsActive)
            OnSkipPressed();
        return true;
    }

    private void OpenSummary() => OpenNextScreen(displayInfos => SummoningSummaryUI.OpenUI(displayInfos, m_combatantMods, m_summoningInfo));

    /// <summary>Opens the next screen, but only once: the scroll may report that it is open after a second click has already led on.</summary>
    private void OpenNextScreen(Action<SummoningDisplayInfos> openNext)
    {
        var displayInfos = m_displayInfos;
        m_displayInfos = null;
        if (displayInfos is null)
            return;

        openNext(displayInfos);
        CloseUI();
    }

    private void HideButtons()
    {
        m_tapToContinueAnchor.IsActive = false;
        m_skipButtonAnchor.IsActive = false;
    }

    private void CloseScroll()
    {
        var scroll = m_scrollRenderUI;
        m_scrollRenderUI = null;
        if (scroll is not null)
            UIManager.CloseUI(scroll);
    }
}
