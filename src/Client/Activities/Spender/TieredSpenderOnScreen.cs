namespace MORV.Client;

/// <summary>Where spending earns rewards. Its screen comes by itself whenever there is something to collect.</summary>
internal abstract class TieredSpenderOnScreen<TTemplate>(TTemplate it) : ActivityOnScreen<TTemplate>(it)
    where TTemplate : TieredSpenderActivityBase
{
    /// <summary>Opening it collects what the player has reached since the last time.</summary>
    public static void OpenProgressUI(MORVActivityInstance? instance, Action? callback)
    {
        if (instance?.Template is not TTemplate template || UIManager.OpenTracked<TieredSpenderUI>(template.ProgressUITID) is not { } screen)
        {
            callback?.Invoke();
            return;
        }

        screen.Initialize(instance, instance.LastSeenProgress, instance.LastSeenProgress, null);
        screen.Owner.Get<UIScreen>()!.OnKill += callback;
        if (!instance.IntroSeen)
            MarkActivityIntroSeen(instance);
        if (instance.LastSeenProgress < instance.Progress)
            ClaimRewards(instance, screen);
    }

    /// <summary>What was reached on the last day can still be collected.</summary>
    public override bool CanGoToLocation(MORVActivityInstance instance) => instance.IsActive || instance.HasUnclaimedRewards();

    protected override void Open(MORVActivityInstance instance) => OpenProgressUI(instance, null);

    /// <summary>A full plate is handed out wherever the player is, also when the days are over. What it is all about can wait for the hub.</summary>
    public override void CheckForUIToShow(MORVActivityInstance instance)
    {
        var isPaid = instance.HasUnclaimedRewards();
        if (isPaid || (instance.IsActive && !instance.IntroSeen && PopUpQueue.MayAnnounce))
            MORVActivityManager.Instance.QueueUI(instance, OpenWhatIsDue, isIntroduction: !isPaid);
    }

    public override void OnProgressUpdated(MORVActivityInstance instance)
    {
        SpawnVFXNotifier();
        if (instance.HasUnclaimedRewards())
            MORVActivityManager.Instance.QueueUI(instance, OpenWhatIsDue);
    }

    /// <summary>Until its turn comes, the player may have been there.</summary>
    private static void OpenWhatIsDue(MORVActivityInstance instance, Action callback)
    {
        if (instance.HasUnclaimedRewards() || (instance.IsActive && !instance.IntroSeen))
            OpenProgressUI(instance, callback);
        else
            callback();
    }

    private static void ClaimRewards(MORVActivityInstance instance, TieredSpenderUI progressUI) => MORVActivityManager.Instance.ClaimRewards(
        instance.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => ClaimRewards(instance, progressUI)), (activity, answer, rewards) =>
        {
            if (activity is MORVActivityInstance shown && answer is not null && progressUI.IsLive)
                progressUI.Initialize(shown, answer.StartProgress, answer.EndProgress, rewards);
        });

    /// <summary>The award appears where the player has just bought something, if that is known.</summary>
    private void SpawnVFXNotifier()
    {
        var anchor = MORVActivityManager.Instance.TieredSpenderVFXAnchor;
        if (!anchor.Alive() || anchor.GetAbove<UICanvas>() is not { } canvas)
            return;
        if (EffectHelper.CreateEffectUI(It.m_awardVFXTID, canvas.Owner) is { } effect)
            (effect.Owner.Position, effect.Owner.Rotation) = (UICanvas.MiddleOf(anchor.Box!), anchor.Rotation);
        MORVActivityManager.Instance.SetTieredSpenderVFXAnchor(null);
    }
}

internal sealed class StandardTieredSpenderOnScreen(StandardTieredSpenderActivityTemplate it)
    : TieredSpenderOnScreen<StandardTieredSpenderActivityTemplate>(it)
{
    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        LeaveModeAndOpen(() => HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TieredSpender, It.TID)), completeHandler);

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => IsActiveNow;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Session.LocSettings.m_tieredSpenderInactiveText;
}

/// <summary>No place where things are found: it comes once, and by itself.</summary>
internal sealed class NewPlayerTieredSpenderOnScreen(NewPlayerTieredSpenderActivityTemplate it)
    : TieredSpenderOnScreen<NewPlayerTieredSpenderActivityTemplate>(it);

public static class TieredSpenderActivityBase_Extension
{
    extension(TieredSpenderActivityBase spender)
    {
        /// <summary>The picture of its points.</summary>
        public int SpendPointIconTID => CurrencyHelpers.GetSpriteTIDForCurrency(spender.m_spendPointCurrency);
    }
}

/// <summary>The one that is asked for, while it runs.</summary>
[Opens(HomePhase.Destination.TieredSpender)]
internal sealed class TieredSpenderDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => MORVActivityManager.Instance.GetActiveMORVActivity(info.TargetTID)?.HandleHUDIconClicked();
}
