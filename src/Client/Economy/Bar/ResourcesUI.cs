namespace MORV.Client;

/// <summary>
/// The bar along the top edge, above all other screens. Screens push the state that they need. The bar shows the latest one, and closes
/// when none is left. It has two styles: one over the table, one over full screens.
/// </summary>
public sealed class ResourcesUI : Component
{
    private const string DISPLAY_TOGGLE_TRIGGER = "tDisplayToggle";

    /// <summary>When the animation swaps the panels, in seconds: the time of its event in <c>animators/bar.json</c>.</summary>
    private const float SECONDS_TO_SWAP = 0.095f;

    /// <summary>The last one is on top. The list is static, because the bar may be closed and opened again meanwhile.</summary>
    private static readonly List<ObjectResourceStatePair> sm_resourcesStates = [];

    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly ResourcesPanel? m_defaultPanel, m_fullScreenPanel;

    /// <summary>Where rewards without a counter fly to.</summary>
    [FromLayout] private readonly SceneObject m_fallbackCurrencyTravelTarget = null!, m_fallbackItemTravelTarget = null!;

    /// <summary>The style that is shown, or will be as soon as the animation swaps the panels.</summary>
    private ResourcesState.Style m_currentStyle;

    static ResourcesUI() => AppStatics.OnReset(sm_resourcesStates.Clear);

    /// <summary>The state to show. Those of closing screens are ignored, so that the bar changes together with the screens.</summary>
    private static ResourcesState? Latest =>
        (sm_resourcesStates.FindLast(pair => ScreenOf(pair) is not { State: UIState.Closing }) ?? sm_resourcesStates.LastOrDefault())?.State;

    /// <summary>Sets an owner's state, which replaces its previous one.</summary>
    public static void PushResourcesState(object owner, ResourcesState? state)
    {
        if (state is null || GameManager.ShuttingDown)
            return;

        // The states remain when the bar is closed, so the bar is opened whenever it is missing, not only for the first state.
        var bar = sm_resourcesStates.Count == 0 ? null : UIManager.Instance.GetUI<ResourcesUI>();
        (bar ?? UIManager.Instance.OpenUI<ResourcesUI>(MORVUISettings.Instance.ResourcesUITID))?.PushState(owner, state);
    }

    public static void PopResourcesState(object owner)
    {
        if (GameManager.ShuttingDown || !UIManager.HasInstance)
            return;

        if (UIManager.Instance.GetUI<ResourcesUI>() is { } bar)
            bar.PopState(owner);
        else
            sm_resourcesStates.RemoveAll(pair => pair.Owner == owner);
    }

    public void PushState(object owner, ResourcesState state)
    {
        sm_resourcesStates.RemoveAll(pair => pair.Owner == owner);
        sm_resourcesStates.Add(new(owner, state));
        SetState(state);
    }

    public void PopState(object owner)
    {
        sm_resourcesStates.RemoveAll(pair => pair.Owner == owner);
        if (Latest is { } latest)
            SetState(latest);
        else
            UIManager.CloseUI(this);
    }

    public void SetState(ResourcesState? state)
    {
        if (state is null)
        {
            SetStyleImmediate(ResourcesState.Style.Off);
            return;
        }

        // No toast may appear while the bar is changing.
        BlockGoalToasterPopUps.IsBlocking = true;
        if (state.UIStyle != m_currentStyle)
        {
            m_currentStyle = state.UIStyle;
            // When the loading screen disappears, the bar must be complete.
            if (LoadingScreen.IsShown)
                SetStyleImmediate(m_currentStyle);
            else
                UIUtils.SetTrigger(m_animator ?? Owner.Get<Animator>(), DISPLAY_TOGGLE_TRIGGER);
        }
        PanelOf(state.UIStyle)?.SetPanelState(state);
        BlockGoalToasterPopUps.IsBlocking = false;
    }

    /// <summary>Changes the style without the animation.</summary>
    public void SetStyleImmediate(ResourcesState.Style style)
    {
        m_currentStyle = style;
        m_defaultPanel?.Owner.IsActive = style == ResourcesState.Style.Default;
        m_fullScreenPanel?.Owner.IsActive = style == ResourcesState.Style.FullScreen;
    }

    /// <summary>Advances the animation by the current frame, for a page that opened after this frame's animations had been updated.</summary>
    public void CatchUp()
    {
        var animator = m_animator ?? Owner.Get<Animator>();
        animator?.Evaluate(0);
        animator?.Evaluate(Clock.Delta);

        // The animation's event would only come in the next frame, and in this one two titles would overlap.
        if (Clock.Delta >= SECONDS_TO_SWAP)
            SetStyleImmediate(m_currentStyle);
    }

    public void RefreshPanel() => PanelOf(m_currentStyle)?.Refresh();

    public bool PlayerPanelIsVisible() =>
        Latest is { } latest && PanelOf(latest.UIStyle)?.PlayerPanelIsVisible() == true;

    /// <param name="hero">The hero whose talent points are shown; null for none.</param>
    public void SetTalentPointDisplayCombatant(CombatantSaveData? hero) => m_fullScreenPanel?.SetTalentPointDisplayCombatant(hero);

    public void OnTutorialStateUpdated() => SetState(Latest);

    [AnimatorEvent]
    public void OnUpdateStyle()
    {
        SetStyleImmediate(m_currentStyle);
        RefreshPanel();
    }

    protected override void OnActivated()
    {
        if (CoreManagers.FindManager<ITutorialService>() is { } tutorials)
            Listen(tutorials, nameof(tutorials.TutorialStateUpdated), OnTutorialStateUpdated);
        Listen(typeof(UIScreen), nameof(UIScreen.OnStateChange), OnScreenChanged);
        SKUTravel.RegisterFallbackCurrencyTravelTarget(m_fallbackCurrencyTravelTarget);
        SKUTravel.RegisterFallbackItemTravelTarget(m_fallbackItemTravelTarget);
        SKUTravel.RegisterTravelTarget(AccountingHelpers.PLAYER_XP_SKU, m_fallbackCurrencyTravelTarget);
    }

    protected override void OnDeactivated()
    {
        SKUTravel.UnregisterTravelTarget(AccountingHelpers.PLAYER_XP_SKU, m_fallbackCurrencyTravelTarget);
        SKUTravel.UnregisterFallbackCurrencyTravelTarget(m_fallbackCurrencyTravelTarget);
        SKUTravel.UnregisterFallbackItemTravelTarget(m_fallbackItemTravelTarget);
        SetState(null);
    }

    private ResourcesPanel? PanelOf(ResourcesState.Style style) => style switch
    {
        ResourcesState.Style.Default => m_defaultPanel,
        ResourcesState.Style.FullScreen => m_fullScreenPanel,
        _ => null,
    };

    private static UIScreen? ScreenOf(ObjectResourceStatePair pair) => (pair.Owner as Component).OrNone()?.Owner.GetAbove<UIScreen>();

    /// <summary>Updates the bar when a screen with a state begins to close, or is opened again while closing.</summary>
    private void OnScreenChanged(UIState state, UIScreen screen)
    {
        if (state is UIState.Closing or UIState.Open && sm_resourcesStates.Exists(pair => ScreenOf(pair) == screen))
            SetState(Latest);
    }

    private sealed record ObjectResourceStatePair(object Owner, ResourcesState State);
}
