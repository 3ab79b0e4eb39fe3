namespace MORV.Shared;

/// <summary>An activity of this game, which runs by a schedule.</summary>
public abstract class MORVActivityTemplate : ActivityTemplate, IHasAppearance
{
    private readonly AppearanceComponent? m_appearance;
    public Schedule m_schedule = new();
    [TemplateIDField] private readonly int m_hudIconTID;

    /// <summary>The message for a click while the place that the activity is about is locked.</summary>
    public LocalizationText? m_inaccessableText;

    private readonly bool m_showStoreButton;
    private readonly ActivityStoreInfo m_storeInfo = new();

    public AppearanceComponent? Appearance => m_appearance;
    public int HUDIconTID => m_hudIconTID;
    public DateTime StartDate => m_schedule.StartDate;
    public bool ShowStoreButton => m_showStoreButton;
    public ActivityStoreInfo StoreInfo => m_storeInfo;

    public override DateTime GetStartTime(DateTime currentTime) => m_schedule.GetStartTime(currentTime);

    public override DateTime GetEndTime(DateTime currentTime) => m_schedule.GetEndTime(currentTime);

    public override DateTime GetNextStartTime(DateTime currentTime) => m_schedule.GetNextStartTime(currentTime);

    public override DateTime GetRevealTime() => m_schedule.GetRevealTime();

    public override bool TestRequirement(int requirementListTID, EventParticipant participant) =>
        RequirementsHelper.TestRequirement(requirementListTID, participant);

    public override void Check(ContentReport report)
    {
        if (m_schedule.m_duration <= 0 || (m_schedule.m_startInterval > 0 && m_schedule.m_duration > m_schedule.m_startInterval))
            report.Error(this, nameof(m_schedule), "needs a duration, and must end before the next start");
    }

    /// <summary>Ends the player's open session, if any. Called whenever schedules are checked and the activity isn't running.</summary>
    public virtual void CloseSession(PlayerChanges changes)
    {
    }

    /// <summary>Returns the board of the player's last visit; 0 while a visit is still open, or if the activity has no boards.</summary>
    public virtual int GetBoardOfEndedVisit(GameSession session) => tid.NULL;
}

/// <summary>The shop that an activity's button leads to.</summary>
public sealed class ActivityStoreInfo : AutoPropertyBase
{
    public int m_storeFrontIndex;

    /// <summary>The store that opens first; 0 lets the shop choose.</summary>
    [TemplateIDField(typeof(MORVStoreTemplate))] public int m_tabID;
}
