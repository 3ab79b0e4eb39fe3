namespace MORV.Client;

/// <summary>The tile of an active activity. A click leads to it, or says why it's locked.</summary>
public sealed class ActivityHUDEntry : Component
{
    [FromLayout] private readonly AppearanceVisualPanel? m_appearancePanel;
    [FromLayout] private readonly CountdownTimer? m_countdownTimer;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    private MORVActivityInstance? m_activity;
    private ActivitiesAndDMPanel? m_parent;

    public void Initialize(MORVActivityInstance activity, ActivitiesAndDMPanel parent)
    {
        m_activity = activity;
        m_parent = parent;
        Owner.Name = $"tile{activity.TID}";
        m_appearancePanel?.Initialize(activity.MORVTemplate?.Appearance);

        // An activity that the player can't join yet isn't active for them, but it ends at the same time.
        m_countdownTimer?.SetEndTime(activity.IsActive ? activity.EndTime : activity.GetEndTime(Session.UtcNow));
        m_tooltip?.Text = parent.ShowsOnlyPictures ? activity.MORVTemplate?.Appearance?.Name : null;
    }

    [FromLayout]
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
