namespace MORV.Client;

/// <summary>The answer arrives, still sealed. A click breaks the wax; then come the heroes, or the summary if there are none.</summary>
public sealed class SummoningTeaserUI : Component
{
    private readonly RenderPanel m_scrollRender = null!;
    private readonly SealingWax m_waxGlow = null!;
    private readonly SceneObject m_tapToContinueAnchor = null!;

    private SummoningDisplayInfos m_displayInfos = new();
    private SummoningInfo m_summoningInfo;
    private SummoningScrollAppearanceVisual? m_scroll;
    private bool m_scrollOpened;

    public static void OpenUI(SummoningDisplayInfos displayInfos, SummoningInfo info) =>
        UIManager.OpenTracked<SummoningTeaserUI>(MORVUISettings.Instance.m_summoningTeaserUITID)?.Initialize(displayInfos, info);

    private void Initialize(SummoningDisplayInfos displayInfos, SummoningInfo info)
    {
        (m_displayInfos, m_summoningInfo, m_scrollOpened, m_tapToContinueAnchor.IsActive) = (displayInfos, info, false, false);
        var portal = GameManager.Session.Loader.Require<SummoningTemplate>(info.TemplateTID);
        var look = portal.Appearance as SummoningAppearance;
        m_scrollRender.Initialize(look?.m_offscreenRendererTID ?? tid.NULL, look?.VisualTID ?? tid.NULL, interactable: false);
        m_scroll = m_scrollRender.Visual as SummoningScrollAppearanceVisual;
        if (m_scroll is null)
            OnScrollTeaseAnimComplete();
        else
            m_scroll.Arrive(m_waxGlow.Initialize(displayInfos.NormalRewardsUngrouped), () => m_tapToContinueAnchor.IsActive = true);
    }

    /// <summary>A second click doesn't wait for the scroll to open.</summary>
    private void OnFullScreenButtonClicked()
    {
        if (m_scrollOpened)
        {
            OnScrollTeaseAnimComplete();
        }
        else if (m_tapToContinueAnchor.IsActive)
        {
            (m_scrollOpened, m_tapToContinueAnchor.IsActive) = (true, false);
            m_scroll!.OpenScroll(OnScrollTeaseAnimComplete);
        }
    }

    private void OnScrollTeaseAnimComplete()
    {
        SummoningRevealUI.OpenUI(m_displayInfos, m_summoningInfo);
        UIManager.CloseUI(this);
    }

    private void OnSkipPressed()
    {
        SummoningSummaryUI.OpenUI(m_displayInfos, m_summoningInfo);
        UIManager.CloseUI(this);
    }
}
