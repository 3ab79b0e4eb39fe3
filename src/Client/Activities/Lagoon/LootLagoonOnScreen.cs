namespace MORV.Client;

/// <summary>The lagoon on the list of events, among the places where things are found, and as a game mode that is entered and left.</summary>
internal sealed class LootLagoonOnScreen(LootLagoonActivityTemplate it)
    : ActivityOnScreen<LootLagoonActivityTemplate>(it), IGameModeOnScreen, IConditionallyReachableSpecialMarketFeature
{
    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.LootLagoon;

    public bool EndsWithDefeat => true;

    private static ActivitySaveDataContainer Data => Session.ActivitySaveData;

    /// <summary>The screen on which a visit ends. Without it the callback runs at once, so nothing that waits is held up.</summary>
    /// <param name="overrideSwitchGamePhase">The callback decides where the way leads from here.</param>
    public static void OpenCompleteUI(
        MORVActivityInstance? activity, Action? callback, LootLagoonCompleteUI.Reason reason, bool overrideSwitchGamePhase)
    {
        if (activity?.Template is LootLagoonActivityTemplate lagoon
            && UIManager.OpenTracked<LootLagoonCompleteUI>(lagoon.m_completeUITID) is { } screen)
        {
            screen.Initialize(activity, reason, callback, overrideSwitchGamePhase);

            // Who leaves by the list of places has that still open, and it lies higher.
            UIManager.CloseAllAbove(screen);
        }
        else
        {
            callback?.Invoke();
        }
    }

    public static void OpenCompleteUI(int activityTID, Action? callback, LootLagoonCompleteUI.Reason reason, bool overrideSwitchGamePhase) =>
        OpenCompleteUI(
            MORVActivityManager.Instance.GetActivity<MORVActivityInstance>(activityTID), callback, reason, overrideSwitchGamePhase);

    /// <summary>For the queue of screens, which asks for each opener only once.</summary>
    public static void OpenCompleteUI(MORVActivityInstance activity, Action callback) =>
        OpenCompleteUI(activity, callback, LootLagoonCompleteUI.Reason.None, overrideSwitchGamePhase: false);

    /// <summary>The demands come anew with each period, and are asked for when they are first needed.</summary>
    protected override void Open(MORVActivityInstance instance)
    {
        if (instance.Template!.IsOfThisPeriod(Data.LootLagoonLastDetailsUpdateTime, Session.UtcNow))
            OpenStartUI(instance, Data.LootLagoonRequirements, Data.LootLagoonRewards);
        else
            GetLootLagoonDetails(instance);
    }

    /// <summary>Something that was earned hasn't been fetched: the game was closed on it, or the lagoon has shut meanwhile.</summary>
    public override void CheckForUIToShow(MORVActivityInstance instance)
    {
        if ((instance.IsActive || instance.HasEndedBefore) && !Data.LootLagoonSessionOpen && instance.HasUnclaimedRewards()
            && !UIManager.Instance.IsOpen<LootLagoonCompleteUI>())
            MORVActivityManager.Instance.QueueUI(instance, OpenCompleteUI);
    }

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        LeaveModeAndOpen(OpenLootLagoonViaHomePhase, completeHandler);

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => IsReachable(Session);

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        WhyClosed(Session.LocSettings.m_lootLagoonLockedText);

    public bool IsReachable(GameSession session) => IsActiveNow;

    public void OpenFeatureSpecialMarket(int storeTID, string? focusBundleSKU) =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.LootLagoon, It.TID, storeTID, focusBundleSKU));

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) =>
        MessageBox.Custom(Session.LocSettings.m_lootLagoonExitWarning, null, "clock",
            new(Session.LocSettings.m_exitButtonLabel, () =>
                OpenCompleteUI(It.TID, switchModeCallback, LootLagoonCompleteUI.Reason.PlayerQuit, overrideSwitchGamePhase: true))
            { Style = "secondary" },
            new(Session.LocSettings.m_stayButtonLabel, onCancel));

    public bool TryRestoreSession(GameSession session)
    {
        if (session.ActivityState.GetActivity(It.TID) is null)
            return false;

        // A full drawer opens first, also when a lost fight or the tide has ended the visit.
        if (session.GetBoardState(It.BoardTID)?.m_currentTurn?.State is RollStashRewardsState)
        {
            EnterLootLagoon();
            return true;
        }
        if (!session.ActivitySaveData.LootLagoonSessionOpen)
            return false;
        MessageBox.Custom(session.LocSettings.m_restoreLootLagoonSessionConfirmationText, null, "clock",
            new("LAGOON_GO_BACK", TryEnterLootLagoon), new("LAGOON_GIVE_UP", EndLootLagoonSession) { IsCostly = true });
        return true;
    }

    /// <summary>The board itself makes this the game mode.</summary>
    public void EnterLootLagoon()
    {
        Session.SetCurrentGameMode(It);
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new BoardGamePhaseInitInfo(It.BoardTID)));
    }

    private void TryEnterLootLagoon()
    {
        // The lagoon may have shut while the question was on the screen.
        if (Data.LootLagoonSessionOpen)
            EnterLootLagoon();
        else
            MessageBox.OK(Session.LocSettings.m_restoreActiveSessionEventEndedErrorText, SessionRestoreHelpers.GoToHomePhase, icon: "clock");
    }

    private void EndLootLagoonSession() => MORVActivityManager.Instance.EndLootLagoonSession(
        It.TID, new ActivityAlwaysReloadNetworkErrorHandler(EndLootLagoonSession), activity =>
        {
            if (activity is not null)
                SessionRestoreHelpers.GoToHomePhase();
        });

    private void OpenLootLagoonViaHomePhase() =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.LootLagoon, It.TID));

    private void GetLootLagoonDetails(MORVActivityInstance activity) => MORVActivityManager.Instance.GetLootLagoonDetails(
        activity.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => GetLootLagoonDetails(activity)), OnLootLagoonDetailsRetrieved);

    private void OnLootLagoonDetailsRetrieved(MORVActivityInstance? instance, GetLootLagoonDetailsResponse? response)
    {
        if (instance is not null && response is not null)
            OpenStartUI(instance, response.Requirements, response.Rewards);
    }

    private void OpenStartUI(MORVActivityInstance instance, IReadOnlyList<int> requirements, IReadOnlyList<SKUAmount> rewards) =>
        UIManager.OpenTracked<LootLagoonStartUI>(It.m_startUITID)?.Initialize(instance, requirements, rewards, startingParty: null);
}

/// <summary>The lagoon, while it is open.</summary>
[Opens(HomePhase.Destination.LootLagoon)]
internal sealed class LootLagoonDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        var manager = MORVActivityManager.Instance;
        var activity = info.TargetTID == tid.NULL ? manager.GetActiveActivity<LootLagoonActivityTemplate>() : manager.GetActiveActivity(info.TargetTID);
        if (activity is not MORVActivityInstance lagoon)
            return;
        lagoon.HandleHUDIconClicked();
        HomePhase.OpenRelatedStore(info);
    }
}
