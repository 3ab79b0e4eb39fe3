namespace MORV.Client;

/// <summary>The bar along the top edge. Screens push what they want of it; it shows the latest wish, and goes with the last.</summary>
public sealed class ResourcesUI : Component
{
    private readonly SceneObject m_playerPanelAnchor = null!;
    private readonly List<CurrencyUI> m_currencyUIs = [];
    private readonly Button m_home = null!;

    /// <summary>Where what has no counter flies to.</summary>
    private readonly SceneObject m_fallbackCurrencyTravelTarget = null!, m_fallbackItemTravelTarget = null!;

    private readonly SceneObject m_winningsOrigin = null!;

    private readonly List<(object Owner, ResourcesState State)> m_resourcesStates = [];

    static ResourcesUI() => AppStatics.OnReset(() => BlockingUIOperation = false);

    /// <summary>Something is under way that the player must not walk out of.</summary>
    public static bool BlockingUIOperation { get; set; }

    /// <summary>An owner has one state: its latest.</summary>
    public static void PushResourcesState(object owner, ResourcesState state)
    {
        if (UIManager.Instance.OpenUI<ResourcesUI>(MORVUISettings.Instance.m_resourcesUITID) is not { } bar)
            return;

        bar.m_resourcesStates.RemoveAll(pair => pair.Owner == owner);
        bar.m_resourcesStates.Add((owner, state));
        bar.SetState(state);
    }

    public static void PopResourcesState(object owner)
    {
        if (!UIManager.HasInstance || UIManager.Instance.GetUI<ResourcesUI>() is not { } bar)
            return;

        bar.m_resourcesStates.RemoveAll(pair => pair.Owner == owner);
        if (bar.m_resourcesStates is [.., var top])
            bar.SetState(top.State);
        else
            UIManager.CloseUI(bar);
    }

    protected override void OnActivated()
    {
        SKUTravel.RegisterFallbackCurrencyTravelTarget(m_fallbackCurrencyTravelTarget);
        SKUTravel.RegisterFallbackItemTravelTarget(m_fallbackItemTravelTarget);
        StartRoutine(BringInWhatWasWon());
    }

    protected override void OnDeactivated()
    {
        SKUTravel.UnregisterFallbackCurrencyTravelTarget(m_fallbackCurrencyTravelTarget);
        SKUTravel.UnregisterFallbackItemTravelTarget(m_fallbackItemTravelTarget);
    }

    protected override void OnUpdate() => m_home.IsInteractable = !BlockingUIOperation;

    /// <summary>What was won while there was no bar, as in a battle, flies in as soon as the player can see it.</summary>
    private IEnumerator BringInWhatWasWon()
    {
        yield return Wait.Frame;
        yield return LoadingScreen.WaitForClose(() => SKUTravel.StartAllTravel(m_winningsOrigin));
    }

    private void SetState(ResourcesState state)
    {
        m_playerPanelAnchor.IsActive = state.m_leftCorner == ResourcesState.LeftCornerAppearance.PlayerPanel;
        m_home.Owner.IsActive = state.m_navStyle == ResourcesState.Navigation.Home;
        for (var i = 0; i < m_currencyUIs.Count; i++)
            m_currencyUIs[i].SetDisplayCurrency(state.m_displayCurrencies.ElementAtOrDefault(i));
    }

    private void OnHomeButtonPressed()
    {
        var destination = OnScreen.Of<IGameModeOnScreen>(Session.CurrentGameMode)?.HomeDestinationFromBoard ?? HomePhase.Destination.None;
        GameModeHelpers.TryChangeGameMode(() => HomePhase.GoToDestination(destination));
    }

    private void OnOptionsClicked() => OptionsUI.OpenUI();
}
