namespace MORV.Client;

/// <summary>
/// One version of the currency bar. It shows the player or the screen's title, the counters, and the buttons to close the screen or go
/// home.
/// </summary>
public sealed class ResourcesPanel : Component
{
    private static BooleanOrdinal sm_blockingUIOperation, sm_closeButtonHidden;

    [FromLayout] private readonly SceneObject? m_windowTitleAnchor, m_playerPanelAnchor, m_vipPanelAnchor;

    [FromLayout] private readonly Label? m_windowTitle;
    [FromLayout] private readonly List<CurrencyUI> m_currencyUIs = [];

    /// <summary>One for each tier of talent points, in order.</summary>
    [FromLayout] private readonly List<TalentPointTierVisual> m_talentPointVisuals = [];

    /// <summary>Contains the buttons that close the screen or lead home.</summary>
    [FromLayout] private readonly SceneObject? m_navigationAnchor;

    [FromLayout] private readonly SceneObject? m_closeAnchor, m_closeAdventureAnchor, m_homeAnchor;

    [FromLayout] private readonly Button? m_home;

    /// <summary>How many seconds the close button ignores a second press.</summary>
    [FromLayout] private readonly float m_waitTime = 0.25f;

    private readonly List<string> m_displayCurrenciesWork = [], m_additionalCurrenciesWork = [];

    private ResourcesState? m_currentState;
    private CombatantSaveData? m_talentPointDisplayCombatant;
    private bool m_processingBackButton;

    static ResourcesPanel() => AppStatics.OnReset(() =>
    {
        sm_blockingUIOperation = default;
        sm_closeButtonHidden = default;
        ShouldDenyHomeButton = null;
        OnCloseButtonHiddenChanged = null;
    });

    /// <summary>Returns whether the way home is forbidden. If there are several listeners, the last answer counts.</summary>
    public static event Func<bool>? ShouldDenyHomeButton;

    /// <summary>Collects currencies to show after those of the state.</summary>
    [PublicAPI] public event Action<List<string>>? OnGetAdditionalCurrencies;

    private static event Action? OnCloseButtonHiddenChanged;

    /// <summary>Whether something is going on that the player mustn't leave. Reference-counted: everyone who sets it must clear it again.</summary>
    public static bool BlockingUIOperation { get => sm_blockingUIOperation; set => sm_blockingUIOperation.Value = value; }

    /// <summary>Reference-counted like <see cref="BlockingUIOperation"/>.</summary>
    public static bool CloseButtonHidden
    {
        get => sm_closeButtonHidden;
        set
        {
            bool wasHidden = sm_closeButtonHidden;
            sm_closeButtonHidden.Value = value;
            if (wasHidden != sm_closeButtonHidden)
                OnCloseButtonHiddenChanged?.Invoke();
        }
    }

    private static bool MayGoHome => !BlockingUIOperation && ShouldDenyHomeButton?.Invoke() != true;

    public static void OpenHomePhase(HomePhase.Destination destination) => HomePhase.GoToDestination(destination);

    /// <summary>Sets what the panel shows. Null hides everything.</summary>
    public void SetPanelState(ResourcesState? state)
    {
        m_currentState = state;
        Refresh();
    }

    public void Refresh()
    {
        if (m_currentState is not { } state)
        {
            ClearState();
            return;
        }

        m_windowTitleAnchor?.IsActive = state.LeftCorner == ResourcesState.LeftCornerAppearance.Title;
        m_windowTitle.SetText(state.WindowTitle);
        m_playerPanelAnchor?.IsActive = state.LeftCorner == ResourcesState.LeftCornerAppearance.PlayerPanel;
        m_vipPanelAnchor?.IsActive = state.ShowVipBadge;
        RefreshRightCorner();
        RefreshCurrencies(state);
        RefreshTalentPoints(state);
    }

    public void ClearState()
    {
        SceneObject?[] anchors =
            [m_windowTitleAnchor, m_playerPanelAnchor, m_navigationAnchor, m_closeAnchor, m_closeAdventureAnchor, m_homeAnchor];
        Array.ForEach(anchors, anchor => anchor?.IsActive = false);
        m_currencyUIs.ForEach(counter => counter.Owner.IsActive = false);
        m_talentPointVisuals.ForEach(visual => visual.Owner.IsActive = false);
        m_talentPointDisplayCombatant = null;
    }

    public bool PlayerPanelIsVisible() => Owner.IsActiveInScene && m_playerPanelAnchor is { IsActiveInScene: true };

    /// <param name="hero">Null if no hero's points are shown.</param>
    public void SetTalentPointDisplayCombatant(CombatantSaveData? hero)
    {
        m_talentPointDisplayCombatant = hero;
        if (m_currentState is { } state)
            RefreshTalentPoints(state);
    }

    [FromLayout]
    public void OnHomeButtonPressed()
    {
        if (!MayGoHome)
            return;
        var destination = OnScreen.Of<IGameModeOnScreen>(Session.CurrentGameMode)?.HomeDestinationFromBoard ?? HomePhase.Destination.None;
        GameModeHelpers.TryChangeGameMode(() => OpenHomePhase(destination));
    }

    [FromLayout]
    public void OnCloseButtonPressed()
    {
        if (BlockingUIOperation || m_processingBackButton)
            return;
        GameManager.BackButtonPressed(denyTutorialActive: false);
        // The press may have closed this panel.
        if (IsLive)
            StartRoutine(ProcessingCR());
    }

    [FromLayout]
    public void OnCloseAdventureButtonPressed()
    {
        if (!BlockingUIOperation)
            GameManager.BackButtonPressed(denyTutorialActive: false);
    }

    protected override void OnActivated()
    {
        Listen(typeof(ResourcesPanel), nameof(OnCloseButtonHiddenChanged), RefreshRightCorner);
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), OnCombatantCacheUpdated);
    }

    protected override void OnDeactivated()
    {
        ClearState();
        m_currentState = null;
        m_processingBackButton = false;
    }

    protected override void OnUpdate() => m_home?.IsInteractable = MayGoHome;

    private void RefreshRightCorner()
    {
        if (m_currentState is not { NavStyle: var style } || GameManager.ShuttingDown)
            return;

        m_navigationAnchor?.IsActive = style != ResourcesState.Navigation.Off;
        m_closeAnchor?.IsActive = style == ResourcesState.Navigation.Close && !CloseButtonHidden;
        m_closeAdventureAnchor?.IsActive = style == ResourcesState.Navigation.CloseAdventure;
        m_homeAnchor?.IsActive = style == ResourcesState.Navigation.Home
            && RequirementsHelper.TestRequirement(MORVUISettings.Instance.HomeButtonRequirementsTID, new(Session));
    }

    private void RefreshCurrencies(ResourcesState state)
    {
        m_additionalCurrenciesWork.Clear();
        OnGetAdditionalCurrencies?.Invoke(m_additionalCurrenciesWork);
        m_displayCurrenciesWork.Clear();
        m_displayCurrenciesWork.AddRange(
            state.DisplayCurrencies.Concat(m_additionalCurrenciesWork).Where(currencyID => !string.IsNullOrEmpty(currencyID)));
        foreach (var (index, counter) in m_currencyUIs.Index())
        {
            var currencyID = m_displayCurrenciesWork.ElementAtOrDefault(index);
            counter.SetDisplayCurrency(currencyID);
            counter.Interactable = state.CurrenciesInteractable;
            counter.Owner.IsActive = currencyID is not null;
            counter.ForceRefresh();
        }
    }

    private void RefreshTalentPoints(ResourcesState state)
    {
        var tiers = Session.GameSettings.TalentTierDescriptorTIDs;
        foreach (var (index, visual) in m_talentPointVisuals.Index())
        {
            visual.Owner.IsActive = state.ShowTalentPoints;
            if (state.ShowTalentPoints && m_talentPointDisplayCombatant is { } hero
                && Session.Loader.LoadAsset<TalentPointTierDescriptor>(tiers.ElementAtOrDefault(index)) is { } tier)
                visual.Initialize(hero, new(tier.ProductID, 0), isCost: false);
        }
    }

    /// <summary>Switches to the hero's latest record, because each change of a hero creates a new one.</summary>
    private void OnCombatantCacheUpdated()
    {
        if (Session.GetCombatantSaveData(m_talentPointDisplayCombatant?.InventoryID) is { } hero)
            SetTalentPointDisplayCombatant(hero);
    }

    private IEnumerator ProcessingCR()
    {
        m_processingBackButton = true;
        if (m_waitTime > 0)
            yield return Wait.RealSeconds(m_waitTime);
        m_processingBackButton = false;
    }
}
