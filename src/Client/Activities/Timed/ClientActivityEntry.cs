namespace MORV.Client;

/// <summary>One activity in the weekly list that the client manages itself.</summary>
public class ClientActivityEntry : Component
{
    [FromLayout] private readonly List<AppearanceVisualPanel> m_apperanceVisuals = [];
    [FromLayout] private readonly SceneObject m_lockedAnchor = null!, m_unlockedAnchor = null!;
    [FromLayout] private readonly TooltipArea m_lockedTooltip = null!;
    [FromLayout] private readonly CountdownTimer? m_timeLeft, m_timeStart;
    [FromLayout] private readonly SceneObject? m_alertParent;
    [FromLayout] private readonly LockableActivityButton? m_lockableButton;

    private Action? m_refreshCallback;

    public ClientActivityTemplate? Template { get; private set; }

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    public void Initialize(ClientActivityTemplate template, Action? refreshCallback)
    {
        Template = template;
        m_refreshCallback = refreshCallback;
        Owner.Name = $"activity{template.TID}";
        InitializeLockableButton();
        Refresh();
    }

    public void InitializeLockableButton()
    {
        if (Template is not null && Session.ActivitySettings.GetActivityEnabled(Template.TID))
            m_lockableButton?.Initialize(Template);
    }

    public void RefreshLockableButton() => m_lockableButton?.Refresh();

    public void Refresh()
    {
        if (Template is null)
            return;
        foreach (var visual in m_apperanceVisuals)
            visual.Initialize(Template.Appearance);

        // Counts a second longer, so that the activity itself has certainly noticed its end.
        var now = Session.UtcNow;
        var isLocked = Template.IsLocked();
        CountTo(m_timeLeft, Template.GetEndTime(now).AddSeconds(1));
        CountTo(m_timeStart, Template.IsNextStartTimeAvailable(now) ? Template.GetNextStartTime(now) : Template.GetStartTime(now));
        m_lockedAnchor.IsActive = isLocked;
        m_unlockedAnchor.IsActive = !isLocked;
        m_alertParent?.IsActive = MORVActivityManager.Instance.GetActiveActivity(Template.TID) is { AlertSeen: false };
        m_lockedTooltip.Text = Template.m_inaccessableText;
    }

    /// <inheritdoc cref="ActivityEntry.SetAlertSeenNextFrame()"/>
    public void SetAlertSeenNextFrame()
    {
        if (Template is not null)
            ActivityEntry.SetAlertSeenNextFrame(Template.TID);
    }

    [FromLayout]
    public virtual void OnEntryClicked()
    {
        if (Template is not { } template)
            return;

        SetAlertSeenNextFrame();
        if (template.IsLocked())
        {
            (template.OnLockedEntryClicked ?? m_lockedTooltip.ShowTooltip)();
            return;
        }
        template.HandleHUDIconClicked();
        if (template.CanGoToLocation())
            UIManager.CloseUI(UIManager.Instance.GetUI<ActivitiesUI>());
    }

    protected override void OnDeactivated() => StopCounting();

    /// <summary>Stops the countdown until the next <see cref="Refresh"/>.</summary>
    protected virtual void OnCountdownComplete()
    {
        StopCounting();
        m_refreshCallback?.Invoke();
    }

    private void CountTo(CountdownTimer? countdown, DateTime utcEnd)
    {
        countdown?.OnCountdownComplete = null;
        countdown?.SetEndTime(utcEnd);
        countdown?.OnCountdownComplete = OnCountdownComplete;
    }

    private void StopCounting()
    {
        m_timeLeft?.OnCountdownComplete = null;
        m_timeStart?.OnCountdownComplete = null;
    }
}
