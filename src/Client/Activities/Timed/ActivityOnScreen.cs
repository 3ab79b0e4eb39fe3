namespace MORV.Client;

/// <summary>The screen half of an activity.</summary>
public interface IActivityOnScreen
{
    /// <summary>The player has clicked its row or its tile.</summary>
    void HandleHUDIconClicked(MORVActivityInstance instance);

    /// <summary>False: a click leads nowhere.</summary>
    bool CanGoToLocation(MORVActivityInstance instance);

    /// <summary>The moment for <see cref="MORVActivityManager.QueueUI"/>, if the activity has something to show by itself.</summary>
    void CheckForUIToShow(MORVActivityInstance instance);

    void OnProgressUpdated(MORVActivityInstance instance);
}

/// <summary>What a kind of activity opens. Among the places where things are found it stands only if it says so.</summary>
internal abstract class ActivityOnScreen<TTemplate>(TTemplate it) : OnScreen<TTemplate>(it), IActivityOnScreen, IFindUIActivity
    where TTemplate : MORVActivityTemplate
{
    public bool IsActiveNow => MORVActivityManager.Instance.GetActiveActivity(It.TID) is not null;

    public bool IsUnlocked => It.TestStartRequirements(Session.ActivityState.GetEventParticipant());

    /// <summary>Nobody is introduced to something new between two throws.</summary>
    protected static bool IsAtHome => GameManager.Instance.CurrentGamePhase is HomePhase;

    public void HandleHUDIconClicked(MORVActivityInstance instance)
    {
        if (CanGoToLocation(instance))
            Open(instance);
        else if (!It.m_inaccessableText.IsNullOrEmpty())
            MessageBox.OK(It.m_inaccessableText);
    }

    /// <summary>While it is shut, a click only says when it opens.</summary>
    public virtual bool CanGoToLocation(MORVActivityInstance instance) => instance.IsActive;

    public virtual void CheckForUIToShow(MORVActivityInstance instance)
    {
    }

    public virtual void OnProgressUpdated(MORVActivityInstance instance)
    {
    }

    public DateTime GetNextStartTime(DateTime utcNow) => It.GetNextStartTime(utcNow);

    public virtual int GetFindUISprite(string? locationData, FindLocationTypes locationType) => It.Appearance?.SpriteTID ?? tid.NULL;

    public virtual LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => It.Appearance?.Name;

    public virtual void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler)
    {
    }

    public virtual bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => false;

    public virtual bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => false;

    public virtual LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) => null;

    /// <param name="shut">For who may go there on other days. The others are told what comes first.</param>
    protected LocalizationText WhyClosed(LocalizationText shut) =>
        IsUnlocked ? shut : It.LockedMessage;

    protected static void MarkActivityIntroSeen(MORVActivityInstance instance) => MORVActivityManager.Instance.ActivityIntroSeen(
        instance.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => MarkActivityIntroSeen(instance)));

    /// <summary>The way there from the places where things are found.</summary>
    protected static void LeaveModeAndOpen(Action open, Action? completeHandler) => GameModeHelpers.TryChangeGameMode(() =>
    {
        open();
        completeHandler?.Invoke();
    }, completeHandler);

    /// <summary>Shows the place that the click leads to.</summary>
    protected abstract void Open(MORVActivityInstance instance);
}

/// <summary>An activity of the player, as far as it is to be seen.</summary>
public static class MORVActivityInstance_Extension
{
    extension(MORVActivityInstance instance)
    {
        private IActivityOnScreen? OnScreen => MORV.Client.OnScreen.Of<IActivityOnScreen>(instance.Template);

        public void HandleHUDIconClicked() => instance.OnScreen?.HandleHUDIconClicked(instance);

        public bool CanGoToLocation() => instance.OnScreen?.CanGoToLocation(instance) == true;

        public void CheckForUIToShow() => instance.OnScreen?.CheckForUIToShow(instance);

        public void ShowProgress() => instance.OnScreen?.OnProgressUpdated(instance);

        /// <param name="callback">Called when the screen has closed; at once, if there is none.</param>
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
