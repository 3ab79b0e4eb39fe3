namespace MORV.Client;

/// <summary>One activity in the weekly list: its picture, and how long it lasts or when it begins.</summary>
public sealed class ActivityEntry : Component
{
    [FromLayout] private readonly SceneObject m_lockedAnchor = null!, m_unlockedAnchor = null!, m_alertParent = null!;
    [FromLayout] private readonly List<AppearanceVisualPanel> m_apperanceVisuals = [];
    [FromLayout] private readonly CountdownTimer? m_timeLeft, m_timeStart;
    [FromLayout] private readonly LockableActivityButton? m_lockableButton;

    public MORVActivityInstance? Activity { get; private set; }

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    public void Initialize(MORVActivityInstance activity)
    {
        Activity = activity;
        Owner.Name = $"activity{activity.TID}";
        InitializeLockableButton();
        Refresh();
    }

    public void InitializeLockableButton()
    {
        if (Activity is not null && Session.ActivitySettings.GetActivity(Activity.TID) is { Enabled: true })
            m_lockableButton?.Initialize(Activity.TID);
    }

    public void RefreshLockableButton() => m_lockableButton?.Refresh();

    public void Refresh()
    {
        if (Activity is null)
            return;
        foreach (var visual in m_apperanceVisuals)
            visual.Initialize(Activity.MORVTemplate?.Appearance);
        m_timeLeft?.SetEndTime(Activity.EndTime);
        var next = Activity.GetNextStartTime(Session.UtcNow);
        m_timeStart?.SetEndTime(next != ActivityHelpers.EPOCH_START ? next : Activity.MORVTemplate?.StartDate ?? next);
        if (FindBoardBefore(Activity) is { } board)
            m_timeStart?.TimeRemainingText.SetText("EVENT_AFTER", MadlibBlock.With("NAME", board.Appearance?.Name));
        else
            m_timeStart?.TimeRemainingText.SetText("EVENT_BEGINS_IN");
        m_lockedAnchor.IsActive = !Activity.IsActive;
        m_unlockedAnchor.IsActive = Activity.IsActive;
        m_alertParent.IsActive = !Activity.AlertSeen;
    }

    /// <summary>Marks the activity as seen in the next frame, even if this entry is gone by then.</summary>
    public void SetAlertSeenNextFrame()
    {
        if (Activity is not null)
            SetAlertSeenNextFrame(Activity.TID);
    }

    public static IEnumerator SetAlertSeenNextFrameCR(int activityTID)
    {
        yield return null;
        MORVActivityManager.Instance.SetActivityAlertSeen(activityTID, true);
    }

    [FromLayout]
    public void OnEntryClicked()
    {
        if (Activity is not { } activity)
            return;

        SetAlertSeenNextFrame();
        if (m_lockableButton?.GetLockState() == LockableHomeButton.LockState.FeatureDisabled)
        {
            m_lockableButton.ShowMessageBox();
            return;
        }
        if (!activity.TestStartRequirements(Session.ActivityState.GetEventParticipant()))
        {
            MessageBox.OK(activity.LockedMessage ?? new());
            return;
        }
        activity.HandleHUDIconClicked();
        if (activity.CanGoToLocation())
            UIManager.CloseUI(UIManager.Instance.GetUI<ActivitiesUI>());
    }

    internal static void SetAlertSeenNextFrame(int activityTID) => Runnable.Run(SetAlertSeenNextFrameCR(activityTID), nameof(SetAlertSeenNextFrame));

    /// <summary>Returns the board that the player has to finish before the activity begins for them, or null.</summary>
    private static BoardTemplate? FindBoardBefore(MORVActivityInstance activity)
    {
        var player = Session.ActivityState.GetEventParticipant();
        return activity.TestStartRequirements(player) ? null
            : Session.Loader.LoadAsset<BoardTemplate>(
                Session.Loader.LoadAsset<RequirementListTemplate>(activity.Template!.m_startRequirements)?.Requirements
                    .OfType<ReqHasCompletedStoryForBoard>().FirstOrDefault(board => !board.TestRequirement(player))?.m_boardTID ?? tid.NULL);
    }
}
