namespace MORV.Client;

/// <summary>The screen half of the lagoon: in the list of events, as a place where things can be found, and as a game mode.</summary>
internal sealed class LootLagoonOnScreen(LootLagoonActivityTemplate rule)
    : ActivityOnScreen<LootLagoonActivityTemplate>(rule), IGameModeOnScreen, IConditionallyReachableSpecialMarketFeature
{
    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.LootLagoon;

    public bool EndsWithDefeat => true;

    private static ActivitySaveDataContainer Data => Session.ActivitySaveData;

    /// <summary>Opens the final screen of a visit. If it can't be opened, the callback is called at once, so that nothing is blocked.</summary>
    /// <param name="overrideSwitchGamePhase">Whether the callback decides where the player goes next.</param>
    public static void OpenCompleteUI(
        MORVActivityInstance? activity, Action? callback, LootLagoonCompleteUI.Reason reason, bool overrideSwitchGamePhase)
    {
        if (activity?.Template is LootLagoonActivityTemplate lagoon
            && UIManager.OpenTracked<LootLagoonCompleteUI>(lagoon.m_completeUITID) is { } screen)
        {
            screen.Initialize(activity, reason, callback, overrideSwitchGamePhase);

            // If the player left through the list of places, that list is still open on top of this screen.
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

    /// <summary>An overload for the queue of screens, which recognises duplicates by their method.</summary>
    public static void OpenCompleteUI(MORVActivityInstance activity, Action callback) =>
        OpenCompleteUI(activity, callback, LootLagoonCompleteUI.Reason.None, overrideSwitchGamePhase: false);

    /// <summary>Opens the start screen. The requirements change with each period, and are requested the first time they are needed.</summary>
    protected override void Open(MORVActivityInstance instance)
    {
        if (instance.Template!.IsOfThisPeriod(Data.LootLagoonLastDetailsUpdateTime, Session.UtcNow))
            OpenStartUI(instance, Data.LootLagoonRequirements, Data.LootLagoonRewards);
        else
            GetLootLagoonDetails(instance);
    }

    /// <summary>Offers rewards that weren't claimed, because the game was closed or the lagoon has closed meanwhile.</summary>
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
        Session.LocSettings.LootLagoonLockedText;

    public bool IsReachable(GameSession session) => IsActiveNow;

    public void OpenFeatureSpecialMarket(int storeTID, string? focusBundleSKU) =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.LootLagoon, Rule.TID, storeTID, focusBundleSKU));

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) =>
        MessageBox.Custom(Session.LocSettings.LootLagoonExitWarning, null, "clock",
            new(Session.LocSettings.StayButtonLabel, onCancel),
            new(Session.LocSettings.ExitButtonLabel, () =>
                OpenCompleteUI(Rule.TID, switchModeCallback, LootLagoonCompleteUI.Reason.PlayerQuit, overrideSwitchGamePhase: true))
            { IsCostly = true });

    public bool TryRestoreSession(GameSession session)
    {
        if (session.ActivityState.GetActivity(Rule.TID) is null || !session.ActivitySaveData.LootLagoonSessionOpen)
            return false;
        SessionRestoreHelpers.AskToContinue(
            session.LocSettings.RestoreLootLagoonSessionConfirmationText, TryEnterLootLagoon, GiveUp, "clock");
        return true;
    }

    /// <summary>Makes the lagoon the game mode and enters its board.</summary>
    public void EnterLootLagoon()
    {
        Session.SetCurrentGameMode(Rule);
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new BoardGamePhaseInitInfo(Rule.BoardTID)));
    }

    private void TryEnterLootLagoon()
    {
        // The lagoon may have closed while the player was being asked.
        if (Data.LootLagoonSessionOpen)
            EnterLootLagoon();
        else
            MessageBox.OK(Session.LocSettings.RestoreActiveSessionEventEndedErrorText, SessionRestoreHelpers.GoToHomePhase, icon: "clock");
    }

    /// <summary>Ends an interrupted visit that the player doesn't want to continue.</summary>
    private void GiveUp()
    {
        // If there are rewards to show, the final screen ends the visit. If it had ended before, closing the game there would turn it into a
        // defeat, because the next start couldn't know the reason.
        if (MORVActivityManager.Instance.GetActivity<MORVActivityInstance>(Rule.TID)?.HasUnclaimedRewards() == true)
            OpenCompleteUI(
                Rule.TID, SessionRestoreHelpers.GoToHomePhase, LootLagoonCompleteUI.Reason.PlayerQuit, overrideSwitchGamePhase: true);
        else
            EndLootLagoonSession();
    }

    private void EndLootLagoonSession() => MORVActivityManager.Instance.EndLootLagoonSession(
        Rule.TID, new ActivityAlwaysReloadNetworkErrorHandler(EndLootLagoonSession), activity =>
        {
            if (activity is not null)
                SessionRestoreHelpers.GoToHomePhase();
        });

    private void OpenLootLagoonViaHomePhase() =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.LootLagoon, Rule.TID));

    private void GetLootLagoonDetails(MORVActivityInstance activity) => MORVActivityManager.Instance.GetLootLagoonDetails(
        activity.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => GetLootLagoonDetails(activity)), OnLootLagoonDetailsRetrieved);

    private void OnLootLagoonDetailsRetrieved(MORVActivityInstance? instance, GetLootLagoonDetailsResponse? response)
    {
        if (instance is not null && response is not null)
            OpenStartUI(instance, response.Requirements, response.Rewards);
    }

    private void OpenStartUI(MORVActivityInstance instance, IReadOnlyList<int> requirements, IReadOnlyList<SKUAmount> rewards) =>
        UIManager.OpenTracked<LootLagoonStartUI>(Rule.m_startUITID)?.Initialize(instance, requirements, rewards, startingParty: null);
}

/// <summary>Opens the lagoon's start screen, if the event is active.</summary>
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
