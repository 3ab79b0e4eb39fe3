namespace MORV.Client;

/// <summary>The answer arrives, still sealed. A click breaks the wax; then come the heroes, or the summary if there are none.</summary>
public sealed class SummoningTeaserUI : Component
{
    private const string RE_SHOW_BOOL = "bReShow";

    private readonly SealingWax m_waxGlow = null!;
    private readonly SceneObject m_tapToContinueAnchor = null!, m_skipButtonAnchor = null!;
    private readonly List<CombatantModification> m_combatantMods = [];

    private SummoningDisplayInfos? m_displayInfos;
    private SummoningInfo m_summoningInfo;
    private SummoningScrollRenderUI? m_scrollRenderUI;
    private int m_maxNumStars;
    private bool m_scrollArrivalComplete, m_scrollOpened;

    /// <summary>The player has clicked while the letter was still flying in: it opens as soon as it is there.</summary>
    private bool m_isOpeningWanted;

    /// <param name="reShow">The player has written again: the table is dark already, and the letter comes at once.</param>
    public static SummoningTeaserUI? OpenUI(
        SummoningDisplayInfos? displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo info, bool reShow)
    {
        var screen = displayInfos is null
            ? null
            : UIManager.OpenTracked<SummoningTeaserUI>(MORVUISettings.Instance.m_summoningTeaserUITID);
        screen?.Initialize(displayInfos!, combatantMods, info, reShow);
        return screen;
    }

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        CloseScroll();
        m_displayInfos = null;
    }

    private void Initialize(
        SummoningDisplayInfos displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo info, bool reShow)
    {
        m_displayInfos = displayInfos;
        m_summoningInfo = info;
        m_scrollArrivalComplete = false;
        m_scrollOpened = false;
        m_isOpeningWanted = false;
        m_combatantMods.Clear();
        m_combatantMods.AddRange(combatantMods ?? []);
        (m_tapToContinueAnchor.IsActive, m_skipButtonAnchor.IsActive) = (false, false);
        UIUtils.SetBool(Owner.Get<Animator>(), RE_SHOW_BOOL, reShow);
        UIUtils.UpdateAnimator(Owner.Get<Animator>());
        m_maxNumStars = displayInfos.NormalRewardsUngrouped.Select(reward => reward.GetStartingRank()).DefaultIfEmpty().Max();
        m_waxGlow.Initialize(m_maxNumStars);
    }

    /// <summary>Without a letter to open the player has paid all the same, so it goes straight on.</summary>
    [AnimatorEvent]
    private void StartSummoningScrollRender()
    {
        m_scrollRenderUI = SummoningScrollRenderUI.OpenUI(
            m_summoningInfo.TemplateTID, m_maxNumStars, OnScrollArrivalComplete, OnActivateSkipButton);
        if (m_scrollRenderUI is null)
            OnScrollTeaseAnimComplete();
    }

    private void OnScrollArrivalComplete()
    {
        (m_scrollArrivalComplete, m_tapToContinueAnchor.IsActive) = (true, true);
        if (m_isOpeningWanted)
            OnFullScreenButtonClicked();
    }

    private void OnActivateSkipButton(bool value) => m_skipButtonAnchor.IsActive = value;

    /// <summary>A second click doesn't wait for the letter to open.</summary>
    private void OnFullScreenButtonClicked()
    {
        if (!m_scrollArrivalComplete)
        {
            // Before the letter can be seen, it is the second half of a double click on the offer.
            m_isOpeningWanted = m_scrollRenderUI is not null;
            return;
        }

        HideButtons();
        if (m_scrollOpened)
            OnScrollTeaseAnimComplete();
        else
            OpenScroll();
    }

    private void OpenScroll()
    {
        m_scrollOpened = m_scrollRenderUI is not null;
        m_scrollRenderUI?.OpenScroll(OnScrollTeaseAnimComplete);
    }

    private void OnScrollTeaseAnimComplete()
    {
        if (m_displayInfos?.NormalRewardsUngrouped.Exists(reward => reward.GetAssociatedCombatant() is not null) == true)
            OpenNextScreen(displayInfos => SummoningRevealUI.OpenUI(displayInfos, m_combatantMods, m_summoningInfo));
        else
            OpenSummary();
    }

    /// <summary>Also while there is nothing to skip yet, the key isn't for the screens below.</summary>
    private bool OnBackPressed()
    {
        if (m_skipButtonAnchor.IsActive)
            OnSkipPressed();
        return true;
    }

    private void OnSkipPressed()
    {
        HideButtons();
        OpenSummary();
    }

    private void OpenSummary() => OpenNextScreen(displayInfos => SummoningSummaryUI.OpenUI(displayInfos, m_combatantMods, m_summoningInfo));

    /// <summary>Once only: the letter may report that it is open after a second click.</summary>
    private void OpenNextScreen(Action<SummoningDisplayInfos> openNext)
    {
        (var displayInfos, m_displayInfos) = (m_displayInfos, null);
        if (displayInfos is null)
            return;

        openNext(displayInfos);
        CloseUI();
    }

    private void HideButtons() => (m_tapToContinueAnchor.IsActive, m_skipButtonAnchor.IsActive) = (false, false);

    private void CloseUI()
    {
        CloseScroll();
        UIManager.CloseBehind(this);
    }

    private void CloseScroll()
    {
        (var scroll, m_scrollRenderUI) = (m_scrollRenderUI, null);
        if (scroll is not null)
            UIManager.CloseUI(scroll);
    }
}
