namespace MORV.Client;

/// <summary>
/// The bar along the top edge, above every other screen. Screens push what they want of it; it shows the latest wish, and goes with
/// the last. It has two looks: one over the table, one over full screens.
/// </summary>
public sealed class ResourcesUI : Component
{
    private const string DISPLAY_TOGGLE_TRIGGER = "tDisplayToggle";

    /// <summary>Seconds after which the animation swaps the panels: the time of its event in <c>animators/bar.json</c>.</summary>
    private const float SECONDS_TO_SWAP = 0.095f;

    /// <summary>The last is on top. They outlive the bar, which comes and goes with them.</summary>
    private static readonly List<ObjectResourceStatePair> sm_resourcesStates = [];

    private readonly Animator? m_animator;
    private readonly ResourcesPanel? m_defaultPanel, m_fullScreenPanel;

    /// <summary>Where what has no counter flies to.</summary>
    private readonly SceneObject m_fallbackCurrencyTravelTarget = null!, m_fallbackItemTravelTarget = null!;

    private readonly SceneObject m_winningsOrigin = null!;

    /// <summary>Shown, or about to be: the animation swaps the panels.</summary>
    private ResourcesState.Style m_currentStyle;

    static ResourcesUI() => AppStatics.OnReset(sm_resourcesStates.Clear);

    /// <summary>Screens that are leaving don't count any more, so the bar changes together with them.</summary>
    private static ResourcesState? Latest =>
        (sm_resourcesStates.FindLast(pair => ScreenOf(pair) is not { State: UIState.Closing }) ?? sm_resourcesStates.LastOrDefault())?.State;

    /// <summary>An owner has one state: its latest.</summary>
    public static void PushResourcesState(object owner, ResourcesState? state)
    {
        if (state is null || GameManager.ShuttingDown)
            return;

        // The states stay when the bar is taken away, so it is opened whenever it isn't there, not only for the first.
        var bar = sm_resourcesStates.Count == 0 ? null : UIManager.Instance.GetUI<ResourcesUI>();
        (bar ?? UIManager.Instance.OpenUI<ResourcesUI>(MORVUISettings.Instance.m_resourcesUITID))?.PushState(owner, state);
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

        // No toast may pop while the bar is changing.
        BlockGoalToasterPopUps.IsBlocking = true;
        if (state.UIStyle != m_currentStyle)
        {
            m_currentStyle = state.UIStyle;
            // What the loading screen uncovers is whole.
            if (LoadingScreen.IsShown)
                SetStyleImmediate(m_currentStyle);
            else
                UIUtils.SetTrigger(m_animator ?? Owner.Get<Animator>(), DISPLAY_TOGGLE_TRIGGER);
        }
        PanelOf(state.UIStyle)?.SetPanelState(state);
        BlockGoalToasterPopUps.IsBlocking = false;
    }

    /// <summary>Without the animation.</summary>
    public void SetStyleImmediate(ResourcesState.Style style)
    {
        m_currentStyle = style;
        m_defaultPanel?.Owner.IsActive = style == ResourcesState.Style.Default;
        m_fullScreenPanel?.Owner.IsActive = style == ResourcesState.Style.FullScreen;
    }

    /// <summary>Does now what this frame would have done, for a page that has come after its animations.</summary>
    public void CatchUp()
    {
        var animator = m_animator ?? Owner.Get<Animator>();
        animator?.Evaluate(0);
        animator?.Evaluate(Clock.Delta);

        // Its event would only come with the next picture, and two titles lie over each other in this one.
        if (Clock.Delta >= SECONDS_TO_SWAP)
            SetStyleImmediate(m_currentStyle);
    }

    public void RefreshPanel() => PanelOf(m_currentStyle)?.Refresh();

    public bool PlayerPanelIsVisible() =>
        Latest is { } latest && PanelOf(latest.UIStyle)?.PlayerPanelIsVisible() == true;

    /// <param name="hero">Whose talent points are counted; null: nobody's.</param>
    public void SetTalentPointDisplayCombatant(CombatantSaveData? hero) => m_fullScreenPanel?.SetTalentPointDisplayCombatant(hero);

    protected override void OnActivated()
    {
        if (CoreManagers.FindManager<ITutorialService>() is { } tutorials)
            Listen(tutorials, nameof(tutorials.TutorialStateUpdated), OnTutorialStateUpdated);
        Listen(typeof(UIScreen), nameof(UIScreen.OnStateChange), OnScreenChanged);
        SKUTravel.RegisterFallbackCurrencyTravelTarget(m_fallbackCurrencyTravelTarget);
        SKUTravel.RegisterFallbackItemTravelTarget(m_fallbackItemTravelTarget);
        SKUTravel.RegisterTravelTarget(AccountingHelpers.PLAYER_XP_SKU, m_fallbackCurrencyTravelTarget);
        StartRoutine(BringInWhatWasWon());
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

    /// <summary>
    /// What was won while there was no bar, as in a battle, flies in as soon as the player can see it. It would cross a page that greets
    /// them: then it counts at once.
    /// </summary>
    private IEnumerator BringInWhatWasWon()
    {
        yield return Wait.Frame;
        yield return LoadingScreen.WaitForClose(() =>
        {
            if (m_currentStyle == ResourcesState.Style.Off)
                return;
            if (PopUpQueue.IsShowingPopUp)
                SKUTravel.AbortAllQueued(except: RewardsHelper.TRAVEL_REASON);
            else
                SKUTravel.StartAllTravel(m_winningsOrigin);
        });
    }

    private static UIScreen? ScreenOf(ObjectResourceStatePair pair) => (pair.Owner as Component).OrNone()?.Owner.GetAbove<UIScreen>();

    private void OnTutorialStateUpdated() => SetState(Latest);

    /// <summary>One that begins to leave, or is called back.</summary>
    private void OnScreenChanged(UIState state, UIScreen screen)
    {
        if (state is UIState.Closing or UIState.Open && sm_resourcesStates.Exists(pair => ScreenOf(pair) == screen))
            SetState(Latest);
    }

    [AnimatorEvent]
    private void OnUpdateStyle()
    {
        SetStyleImmediate(m_currentStyle);
        RefreshPanel();
    }

    private sealed record ObjectResourceStatePair(object Owner, ResourcesState State);
}
