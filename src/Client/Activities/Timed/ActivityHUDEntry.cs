namespace MORV.Client;

/// <summary>The tile of an activity that runs: a click leads to it, or says why it can't.</summary>
public sealed class ActivityHUDEntry : Component
{
    private readonly AppearanceVisualPanel? m_appearancePanel;
    private readonly CountdownTimer? m_countdownTimer;
    private readonly TooltipArea? m_tooltip;

    private MORVActivityInstance? m_activity;
    private ActivitiesAndDMPanel? m_parent;

    public void Initialize(MORVActivityInstance activity, ActivitiesAndDMPanel parent)
    {
        (m_activity, m_parent, Owner.Name) = (activity, parent, $"tile{activity.TID}");
        m_appearancePanel?.Initialize(activity.MORVTemplate?.Appearance);
        m_countdownTimer?.SetEndTime(activity.EndTime);
        m_tooltip?.Text = null;
    }

    public void HandleActivityClicked()
    {
        if (m_activity is not { } activity || m_parent is not { DenyEntryClick: false })
            return;
        if (activity.TestStartRequirements(Session.ActivityState.GetEventParticipant()))
        {
            activity.HandleHUDIconClicked();
            return;
        }
        m_tooltip?.Text = activity.LockedMessage;
        m_tooltip?.ShowTooltip();
    }
}
