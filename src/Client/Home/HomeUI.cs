namespace MORV.Client;

/// <summary>The hub: the team on the table, the next step of the story, and the buttons that lead everywhere else.</summary>
public sealed partial class HomeUI : Component
{
    private readonly TieredSpenderVFXNotifier m_notifier = new();

    static HomeUI() => AppStatics.OnReset(() =>
    {
        OnHomeUIEnabled = null;
        OnHomeUIDisabled = null;
        ForceUnlockHomeButtons = false;
    });

    public static event Action? OnHomeUIEnabled;

    public static event Action? OnHomeUIDisabled;

    public TieredSpenderVFXNotifier Notifier => m_notifier;

    public static HomeUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<HomeUI>(MORVUISettings.Instance.HomeUITID);
        screen?.Initialize();
        return screen;
    }

    [PublicAPI]
    public static void CloseUI() => UIManager.CloseUI(UIManager.Instance.GetUI<HomeUI>());

    [PublicAPI]
    public void Close() => UIManager.CloseUI(this);

    public void Initialize()
    {
        ShowTeam();
        ShowBoard();
        Refresh();
        QueuePopUps();
        CheckPrivateGuildAcceptStatus();
    }

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.HomePhaseResourcesState);
        DeviceBackHelper.AddBackEvent(this, OnBackEvent);
        ListenForChanges();
        ListenToGuild();
        Listen(Reachability.Instance, nameof(Reachability.StatusChanged), OnReachabilityStatusChanged);
        MORVGoalManager.Instance.RegisterPlaytimeUpdateEvent(UpdatePlaytimeText);
        AudioManager.StartMusic("hub");
        OnHomeUIEnabled?.Invoke();
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        DeviceBackHelper.RemoveBackEvent(this);
        if (MORVGoalManager.HasInstance)
            MORVGoalManager.Instance.UnregisterPlaytimeUpdateEvent(UpdatePlaytimeText);
        SetSlideInOn(false);
        CSRCurrencyTesterEnabled(false);
        if (PopUpQueue.IsUsable)
            PopUpQueue.Instance.Leave();
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        HideFullScreenBlocker();
        OnHomeUIDisabled?.Invoke();
    }

    /// <summary>
    /// Closes an open drawer, otherwise asks whether to quit. The key does nothing during a change of phase, or between two pop-ups.
    /// </summary>
    private bool OnBackEvent()
    {
        if (m_slideInOn)
            SetSlideInOn(false);
        else if (GameManager.Instance.PhaseIsUpdating && !IsBetweenPopUps)
            MessageBox.OKCancel(Session.LocSettings.ExitPrompt, App.Current.Quit);
        return true;
    }

    /// <summary>
    /// Continues the campaign. Once the story is complete, this leads to the journeys, because the last board would only show its ending
    /// again.
    /// </summary>
    [FromLayout]
    private void OnPlayClicked()
    {
        if (Session.IsCampaignComplete())
            HomePhase.GoToAdventureMapBoard(Session.AdventureMapSettings.GetNextJourney(Session));
        else
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(Session.CurrentCampaignBoard)));
    }
}
