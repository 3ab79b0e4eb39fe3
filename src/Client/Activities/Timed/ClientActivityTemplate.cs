namespace MORV.Client;

/// <summary>An activity that the client manages itself: it calculates the times and locks from the player's data.</summary>
public abstract class ClientActivityTemplate : TemplateObject, IFindUILocation
{
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_showOnHudRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_startRequirements;
    private readonly AppearanceComponent? m_appearance;
    [TemplateIDField] private readonly int m_hudIconTID;

    /// <summary>The message while the player can't open it.</summary>
    public LocalizationText? m_inaccessableText;

    private readonly bool m_showStoreButton;
    public ActivityStoreInfo m_storeInfo = new();

    /// <summary>A special layout for its entry in the list; 0 for the usual one.</summary>
    [TemplateIDField] private readonly int m_overrideActivityEntryTID;

    public AppearanceComponent? Appearance => m_appearance;
    public int HUDIconTID => m_hudIconTID;
    public bool ShowStoreButton => m_showStoreButton;
    public ShopUI.OpenShopArgs StoreInfo => m_storeInfo.ToOpenShopArgs();
    public int OverrideActivityEntryTID => m_overrideActivityEntryTID;

    /// <summary>What a click on the locked entry does. If null, it only shows a message.</summary>
    public virtual Action? OnLockedEntryClicked => null;

    /// <summary>Returns the start of the current or the next period.</summary>
    public abstract DateTime GetStartTime(DateTime currentTime);

    public abstract DateTime GetEndTime(DateTime currentTime);

    /// <summary>Returns until when the results of a finished period can be viewed.</summary>
    public abstract DateTime GetSummaryEndTime(DateTime currentTime);

    /// <summary>Returns the epoch if there is none.</summary>
    public abstract DateTime GetNextStartTime(DateTime currentTime);

    /// <summary>Returns when the activity may first be announced.</summary>
    public abstract DateTime GetRevealTime();

    public abstract bool IsLocked();

    public abstract bool GetShowInFindUI(string? locationData, FindLocationTypes locationType);

    public abstract bool CanGoToLocation(string? locationData, FindLocationTypes locationType);

    /// <summary>Returns whether a click on its entry opens it.</summary>
    public virtual bool CanGoToLocation() => true;

    public abstract void HandleHUDIconClicked();

    [PublicAPI]
    public virtual bool TestShowOnHudRequirements(EventParticipant participant) =>
        RequirementsHelper.TestRequirement(m_showOnHudRequirements, participant);

    [PublicAPI]
    public virtual bool TestStartRequirements(EventParticipant participant) =>
        RequirementsHelper.TestRequirement(m_startRequirements, participant);

    public virtual bool IsNextStartTimeAvailable(DateTime currentTime) => GetNextStartTime(currentTime) != ActivityHelpers.EPOCH_START;

    public virtual bool IsTimeToReveal(DateTime currentTime) => GetRevealTime() <= currentTime;

    /// <summary>Opens the activity's own summoning, if it has one.</summary>
    public virtual void OpenSummoning()
    {
    }

    /// <summary>Returns whether its button has a special look, neither open nor locked.</summary>
    public virtual bool TestSpecialState() => false;

    public virtual bool TestCompleteState() => false;

    public virtual LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => m_appearance?.Name;

    public abstract void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler);

    public virtual LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) => m_inaccessableText;
}
