namespace MORV.Client;

/// <summary>An activity whose times and locks the game works out itself, from what it knows of the player.</summary>
public abstract class ClientActivityTemplate : TemplateObject, IFindUILocation
{
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_showOnHudRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_startRequirements;
    public AppearanceComponent? m_appearance;
    [TemplateIDField] public int m_hudIconTID;

    /// <summary>What is said where the player can't get to it.</summary>
    public LocalizationText? m_inaccessableText;

    public bool m_showStoreButton;
    public ActivityStoreInfo m_storeInfo = new();

    /// <summary>A row of its own for the list; 0: the usual one.</summary>
    [TemplateIDField] public int m_overrideActivityEntryTID;

    public AppearanceComponent? Appearance => m_appearance;
    public int HUDIconTID => m_hudIconTID;
    public bool ShowStoreButton => m_showStoreButton;
    public ShopUI.OpenShopArgs StoreInfo => m_storeInfo.ToOpenShopArgs();
    public int OverrideActivityEntryTID => m_overrideActivityEntryTID;

    /// <summary>A locked row that can do more than say so.</summary>
    public virtual Action? OnLockedEntryClicked => null;

    /// <summary>Of the period that is or that comes.</summary>
    public abstract DateTime GetStartTime(DateTime currentTime);

    public abstract DateTime GetEndTime(DateTime currentTime);

    /// <summary>Afterwards its results can be looked at until then.</summary>
    public abstract DateTime GetSummaryEndTime(DateTime currentTime);

    /// <summary>The epoch: there is none.</summary>
    public abstract DateTime GetNextStartTime(DateTime currentTime);

    /// <summary>From then on it may be shown as coming.</summary>
    public abstract DateTime GetRevealTime();

    public abstract bool IsLocked();

    public abstract bool GetShowInFindUI(string? locationData, FindLocationTypes locationType);

    public abstract bool CanGoToLocation(string? locationData, FindLocationTypes locationType);

    /// <summary>False: a click on its row leads nowhere.</summary>
    public virtual bool CanGoToLocation() => true;

    public abstract void HandleHUDIconClicked();

    public virtual bool TestShowOnHudRequirements(EventParticipant participant) =>
        RequirementsHelper.TestRequirement(m_showOnHudRequirements, participant);

    public virtual bool TestStartRequirements(EventParticipant participant) =>
        RequirementsHelper.TestRequirement(m_startRequirements, participant);

    public virtual bool IsNextStartTimeAvailable(DateTime currentTime) => GetNextStartTime(currentTime) != ActivityHelpers.EPOCH_START;

    public virtual bool IsTimeToReveal(DateTime currentTime) => GetRevealTime() <= currentTime;

    /// <summary>For an activity that has letters of its own.</summary>
    public virtual void OpenSummoning()
    {
    }

    /// <summary>Its button looks neither open nor closed.</summary>
    public virtual bool TestSpecialState() => false;

    public virtual bool TestCompleteState() => false;

    public virtual LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => m_appearance?.Name;

    public abstract void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler);

    public virtual LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) => m_inaccessableText;
}
