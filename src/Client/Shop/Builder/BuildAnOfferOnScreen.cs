namespace MORV.Client;

/// <summary>
/// The screen half of the event in which players put their own bundles together. Its screen opens by itself once as an introduction, and
/// whenever there is something to collect.
/// </summary>
internal sealed class BuildAnOfferOnScreen(BuildAnOfferActivityTemplate rule) : ActivityOnScreen<BuildAnOfferActivityTemplate>(rule)
{
    public static void OpenProgressUI(MORVActivityInstance? instance, Action? callback)
    {
        if (instance?.Template is not BuildAnOfferActivityTemplate template
            || UIManager.OpenTracked<BuildAnOfferUI>(template.ProgressUITID) is not { } screen)
        {
            callback?.Invoke();
            return;
        }

        screen.Initialize(instance);
        screen.Owner.Get<UIScreen>()!.OnKill += callback;
        if (!instance.IntroSeen)
            MarkActivityIntroSeen(instance);
    }

    public static void ClaimRewards(MORVActivityInstance instance) => MORVActivityManager.Instance.ClaimRewards(
        instance.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => ClaimRewards(instance)), null);

    protected override void Open(MORVActivityInstance instance) => OpenProgressUI(instance, null);

    public override void CheckForUIToShow(MORVActivityInstance instance)
    {
        if (Session.ActivitySettings.GetActivity(Rule.TID) is { } entry && Session.FeatureFlags.IsFeatureEnabled(entry.FeatureFlag)
            && instance.IsActive && !instance.IntroSeen)
            MORVActivityManager.Instance.QueueUI(instance, OpenProgressUI);
    }

    public override void OnProgressUpdated(MORVActivityInstance instance)
    {
        if (instance.HasUnclaimedRewards())
            MORVActivityManager.Instance.QueueUI(instance, OpenProgressUI);
    }

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        LeaveModeAndOpen(
            () => HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.BuildAnOffer, Rule.TID)), completeHandler);

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => IsActiveNow;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Session.LocSettings.BuildAnOfferLockedText;
}

[Opens(HomePhase.Destination.BuildAnOffer)]
internal sealed class BuildAnOfferDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) =>
        MORVActivityManager.Instance.GetActiveActivity<BuildAnOfferActivityTemplate, MORVActivityInstance>()?.HandleHUDIconClicked();
}

/// <summary>The alert for unseen activities under a name of its own, for buttons that lead to the bundles.</summary>
public sealed class BuildAnOfferAlertHandler : UnseenActivityAlertHandler
{
    public override string AlertName => "BuildAnOfferAlert";
}
