namespace MORV.Client;

/// <summary>
/// The screen half of a tiered spender, which rewards spending. Its screen opens by itself once as an introduction, and whenever there is
/// something to collect.
/// </summary>
internal abstract class TieredSpenderOnScreen<TTemplate>(TTemplate rule) : ActivityOnScreen<TTemplate>(rule)
    where TTemplate : TieredSpenderActivityBase
{
    /// <summary>Opens the screen, and claims everything that the player has reached since the last time.</summary>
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

    /// <summary>Even after the last day, the player can still collect what they have reached.</summary>
    public override bool CanGoToLocation(MORVActivityInstance instance) => instance.IsActive || instance.HasUnclaimedRewards();

    protected override void Open(MORVActivityInstance instance) => OpenProgressUI(instance, null);

    /// <summary>Shows rewards even after the last day.</summary>
    public override void CheckForUIToShow(MORVActivityInstance instance)
    {
        if (IsAnythingDue(instance))
            MORVActivityManager.Instance.QueueUI(instance, OpenWhatIsDue);
    }

    public override void OnProgressUpdated(MORVActivityInstance instance)
    {
        SpawnVFXNotifier();
        if (instance.HasUnclaimedRewards())
            MORVActivityManager.Instance.QueueUI(instance, OpenWhatIsDue);
    }

    private static bool IsAnythingDue(MORVActivityInstance instance) =>
        instance.HasUnclaimedRewards() || (instance.IsActive && !instance.IntroSeen);

    /// <summary>Opens the screen, unless the player has already been there while it was waiting in the queue.</summary>
    private static void OpenWhatIsDue(MORVActivityInstance instance, Action callback)
    {
        if (IsAnythingDue(instance))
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

    /// <summary>Shows the effect for new points where the player has just bought something, if that place is known.</summary>
    private void SpawnVFXNotifier()
    {
        var anchor = MORVActivityManager.Instance.TieredSpenderVFXAnchor;
        if (!anchor.Alive() || anchor.GetAbove<UICanvas>() is not { } canvas)
            return;
        if (EffectHelper.CreateEffectUI(Rule.m_awardVFXTID, canvas.Owner) is { } effect)
        {
            effect.Owner.Position = UICanvas.MiddleOf(anchor.Box!);
            effect.Owner.Rotation = anchor.Rotation;
        }
        MORVActivityManager.Instance.SetTieredSpenderVFXAnchor(null);
    }
}

internal sealed class StandardTieredSpenderOnScreen(StandardTieredSpenderActivityTemplate rule)
    : TieredSpenderOnScreen<StandardTieredSpenderActivityTemplate>(rule), IFindUIActivity
{
    public DateTime GetNextStartTime(DateTime utcNow) => Rule.GetNextStartTime(utcNow);

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        LeaveModeAndOpen(
            () => HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TieredSpender, Rule.TID)), completeHandler);

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => IsActiveNow;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Session.LocSettings.TieredSpenderInactiveText;
}

/// <summary>The spender for new players. It isn't a place where things can be found, because it only happens once and opens by itself.</summary>
internal sealed class NewPlayerTieredSpenderOnScreen(NewPlayerTieredSpenderActivityTemplate rule)
    : TieredSpenderOnScreen<NewPlayerTieredSpenderActivityTemplate>(rule);

public static class TieredSpenderActivityBase_Extension
{
    extension(TieredSpenderActivityBase spender)
    {
        /// <summary>The icon of its points.</summary>
        public int SpendPointIconTID => CurrencyHelpers.GetSpriteTIDForCurrency(spender.SpendPointsCurrencyID);
    }
}

/// <summary>Opens the requested spender, if it's active.</summary>
[Opens(HomePhase.Destination.TieredSpender)]
internal sealed class TieredSpenderDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) => MORVActivityManager.Instance.GetActiveMORVActivity(info.TargetTID)?.HandleHUDIconClicked();
}
