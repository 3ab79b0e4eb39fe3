namespace MORV.Client;

/// <summary>The screen half of an activity.</summary>
public interface IActivityOnScreen
{
    /// <summary>Called when the player clicks on the activity's entry or tile.</summary>
    void HandleHUDIconClicked(MORVActivityInstance instance);

    /// <summary>Returns whether a click opens the activity.</summary>
    bool CanGoToLocation(MORVActivityInstance instance);

    /// <summary>Called when the activity may open a screen by itself, with <see cref="MORVActivityManager.QueueUI"/>.</summary>
    void CheckForUIToShow(MORVActivityInstance instance);

    void OnProgressUpdated(MORVActivityInstance instance);
}

/// <summary>The base of activities' screen halves. Only some of them are places where things can be found.</summary>
internal abstract class ActivityOnScreen<TTemplate>(TTemplate rule) : OnScreen<TTemplate>(rule), IActivityOnScreen, IFindUILocation
    where TTemplate : MORVActivityTemplate
{
    public bool IsActiveNow => MORVActivityManager.Instance.GetActiveActivity(Rule.TID) is not null;

    public bool IsHere => Session.CurrentGameMode == Rule;

    protected static bool IsAtHome => GameManager.Instance.CurrentGamePhase is HomePhase;

    public void HandleHUDIconClicked(MORVActivityInstance instance)
    {
        if (CanGoToLocation(instance))
            Open(instance);
        else if (!Rule.m_inaccessableText.IsNullOrEmpty())
            MessageBox.OK(Rule.m_inaccessableText);
    }

    /// <summary>A closed activity can't be opened. A click then shows a message.</summary>
    public virtual bool CanGoToLocation(MORVActivityInstance instance) => instance.IsActive;

    public virtual void CheckForUIToShow(MORVActivityInstance instance)
    {
    }

    public virtual void OnProgressUpdated(MORVActivityInstance instance)
    {
    }

    public virtual int GetFindUISprite(string? locationData, FindLocationTypes locationType) => Rule.Appearance?.SpriteTID ?? tid.NULL;

    public virtual LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => Rule.Appearance?.Name;

    public virtual void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler)
    {
    }

    public virtual bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => false;

    public virtual bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => false;

    public virtual LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) => null;

    protected static void MarkActivityIntroSeen(MORVActivityInstance instance) => MORVActivityManager.Instance.ActivityIntroSeen(
        instance.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => MarkActivityIntroSeen(instance)));

    /// <summary>Opens the activity from the list of places where things can be found.</summary>
    protected static void LeaveModeAndOpen(Action open, Action? completeHandler) => GameModeHelpers.TryChangeGameMode(() =>
    {
        open();
        completeHandler?.Invoke();
    }, completeHandler);

    /// <summary>Opens the activity's screen.</summary>
    protected abstract void Open(MORVActivityInstance instance);
}

/// <summary>Extends activities with what they do on screens.</summary>
public static class MORVActivityInstance_Extension
{
    extension(MORVActivityInstance instance)
    {
        private IActivityOnScreen? OnScreen => MORV.Client.OnScreen.Of<IActivityOnScreen>(instance.Template);

        public void HandleHUDIconClicked() => instance.OnScreen?.HandleHUDIconClicked(instance);

        public bool CanGoToLocation() => instance.OnScreen?.CanGoToLocation(instance) == true;

        public void CheckForUIToShow() => instance.OnScreen?.CheckForUIToShow(instance);

        public void ShowProgress() => instance.OnScreen?.OnProgressUpdated(instance);

        /// <param name="callback">Called when the screen was closed, or at once if there is none.</param>
        public void OpenInfoUI(Action? callback)
        {
            if (UIManager.OpenTracked<UIScreen>(instance.Template?.m_infoUITID ?? tid.NULL) is { } screen)
                screen.OnKill += callback;
            else
                callback?.Invoke();
        }

        public void OpenShop()
        {
            if (instance.MORVTemplate is { } template)
                ShopUI.OpenUI(template.StoreInfo.ToOpenShopArgs());
        }
    }

    public static ShopUI.OpenShopArgs ToOpenShopArgs(this ActivityStoreInfo info) => new(info.m_storeFrontIndex, info.m_tabID);
}
