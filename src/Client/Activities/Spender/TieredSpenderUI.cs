namespace MORV.Client;

/// <summary>The levels of a tiered spender, one after another, with all that each pays and how far the player has come.</summary>
public sealed partial class TieredSpenderUI : Component
{
    private readonly Label m_giftProgressText = null!, m_totalPointProgressText = null!, m_pointProgressToNextText = null!;

    /// <summary>Says for which activity it stands, and what is to be done.</summary>
    private readonly AppearanceVisualPanel? m_appearance;

    /// <summary>It runs along below the levels.</summary>
    private readonly Image m_fillBar = null!;

    /// <summary>The way to the first level, measured by the ways between the others.</summary>
    private readonly float m_firstEntryFillScale = 1;

    private readonly CountdownTimer m_countdownTimer = null!;
    private readonly Image m_spendPointIcon = null!;

    /// <summary>The level's row, by how much it pays.</summary>
    private readonly List<EntryData> m_entryData = [];

    private readonly EntryListElement m_entryList = null!;
    private readonly ScrollView m_scrollRect = null!;
    private readonly SceneObject m_clickBlocker = null!;

    private MORVActivityInstance? m_activityInstance;
    private TieredSpenderActivityBase? m_activityTemplate;

    /// <summary>Else the screen has come only to hand out what was reached on the last day.</summary>
    private bool m_isOpenByDay;

    /// <summary>The player wants to leave, and does as soon as the screen can be left.</summary>
    private bool m_isLeaving;

    /// <summary>It shows something by itself, and takes no click. Neither does the bar above it.</summary>
    private bool IsBusy
    {
        get;
        set
        {
            if (value != field)
                field = m_clickBlocker.IsActive = ResourcesPanel.BlockingUIOperation = value;
        }
    }

    /// <summary>The levels from the last that the player was shown to the last that is reached light up one by one.</summary>
    /// <param name="invModMessage">What was paid for them; null: nothing.</param>
    public void Initialize(MORVActivityInstance? activity, int lastProgress, int progress, InventoryModifyingResponseMessage? invModMessage)
    {
        (m_activityInstance, m_activityTemplate) = (activity, activity?.Template as TieredSpenderActivityBase);
        if (m_activityTemplate is not { } template)
            return;

        m_isOpenByDay = activity!.IsActive;
        var reached = template.GetLevelIndexForProgress(lastProgress);
        m_appearance?.Initialize(template.Appearance);
        ShowName(template);
        m_spendPointIcon.ApplySprite(template.SpendPointIconTID);
        CreateEntries(lastProgress, progress);
        UpdateProgressText(lastProgress);
        UpdateFillBar(lastProgress);
        UpdateCurrentRewardText(reached);
        StartRoutine(CenterOnRewardCR(Math.Min(reached + 1, m_entryList.EntryCount - 1)));
        m_countdownTimer.SetEndTime(activity.EndTime);

        // The answer to the first opening comes while that still tells what this is about.
        if (m_introRoutine is null)
            IsBusy = false;
        if (!activity.IntroSeen && m_introRoutine is null)
            m_introRoutine = StartRoutine(IntroCR());
        m_progressRoutine?.Cancel();
        m_progressRoutine = null;
        if (lastProgress == progress)
            return;

        // The counters above see it only when the player has collected it. What was won before has no way to fly here.
        var rewards = invModMessage?.GetRewards() ?? [];
        SKUTravel.AbortAllQueued();
        RewardsHelper.HoldBack(rewards);
        m_progressRoutine = StartRoutine(AdvanceProgressCR(lastProgress, progress, rewards));
    }

    public void UpdateProgressText(int progress)
    {
        m_totalPointProgressText.SetMadlibArgs("AMT", progress);
        var toNext = m_activityTemplate!.GetNextRewardProgressRequirement(progress) - progress;
        m_pointProgressToNextText.Owner.IsActive = toNext > 0; // after the last plate there is no next one
        m_pointProgressToNextText.SetMadlibArgs("AMT", toNext);
    }

    public void UpdateFillBar(int progress) => m_fillBar.Fill = GetFill(progress);

    public void UpdateCurrentRewardText(int rewardIndex)
    {
        // All that there are: those of later tiers aren't laid out yet.
        var plates = m_activityTemplate!.Tiers.Sum(tier => tier.Levels.Count);
        m_giftProgressText.SetText("SPENDER_PLATE", MadlibBlock.With("CUR", Math.Min(rewardIndex + 1, plates)).AddArg("MAX", plates));
        foreach (var (index, entry) in m_entryList.GetEntryList<TieredSpenderUIEntry>().Index())
            entry.SetNext(index == rewardIndex + 1);
    }

    /// <summary>The part of the bar that is full.</summary>
    public float GetFill(int progress)
    {
        if (m_activityTemplate is not { } template || m_entryList.EntryCount == 0)
            return 0;
        var unit = 1 / (m_firstEntryFillScale + m_entryList.EntryCount - 1);
        var (level, towardsNext) = (template.GetLevelIndexForProgress(progress), template.GetPercentTowardsNextLevel(progress));
        return unit * (level < 0 ? towardsNext * m_firstEntryFillScale : m_firstEntryFillScale + towardsNext + level);
    }

    public void CenterOnReward(int rewardIndex, bool animate)
    {
        if (m_entryList.GetEntry<TieredSpenderUIEntry>(rewardIndex) is not { } entry)
            return;
        if (animate)
            m_scrollRect.ScrollToItem(entry.Owner.Box, m_scrollTime);
        else
            m_scrollRect.CenterToItem(entry.Owner.Box);
    }

    /// <summary>All tiers that are complete, and the one after.</summary>
    public void CreateEntries(int lastSeenProgress, int progress)
    {
        ClearEntries();
        var template = m_activityTemplate!;
        var (total, icon) = (0, template.SpendPointIconTID);
        foreach (var tier in template.Tiers)
        {
            foreach (var level in tier.Levels)
            {
                total += level.ProgressDelta;
                if (m_entryData.Find(data => data.Slots == level.Rewards.Count) is { } row)
                    m_entryList.AddEntry<TieredSpenderUIEntry>(row.EntryTID)?.Initialize(
                        level, total, total <= lastSeenProgress, icon);
            }
            if (total > progress)
                break;
        }
    }

    public void ClearEntries() => m_entryList.ClearEntries();

    public void CloseUI() => UIManager.CloseUI(this);

    protected override void OnActivated()
    {
        CurrencyUI.OnOpenShop += CloseUI;
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), LeaveWhenClosed);
    }

    protected override void OnDeactivated()
    {
        CurrencyUI.OnOpenShop -= CloseUI;
        RewardsHelper.CountHeldBack();
        ClearEntries();
        IsBusy = false;
        (m_introRoutine, m_progressRoutine) = (null, null);
        m_isLeaving = false;
    }

    private void LeaveWhenClosed()
    {
        if (!m_isOpenByDay || m_activityInstance is not { IsActive: false } || m_progressRoutine is not null)
            return;

        // Told once: until it is gone, the screen goes on listening.
        m_isOpenByDay = false;
        // There is nothing left to explain.
        m_introRoutine?.Cancel();
        UIManager.CloseWithAllAbove(this);
        MessageBox.OK(Session.LocSettings.m_tieredSpenderInactiveText, icon: "clock");
    }

    /// <summary>All kinds of crumbs share this screen, so its layout can't name them.</summary>
    private void ShowName(TieredSpenderActivityBase template)
    {
        var bar = Owner.Get<ResourcesUIState>()!;
        var state = bar.CopyResourcesState();
        state.m_windowTitle = template.Appearance?.Name ?? new();
        ResourcesUI.PushResourcesState(bar, state);
    }

    private void OnBackButton()
    {
        if (m_introRoutine is null && m_progressRoutine is null)
            CloseUI();
        else
            m_isLeaving = true;
    }

    private void OnInfoClicked() => m_activityInstance?.OpenInfoUI(null);

    /// <summary>The row of a level that pays so many things.</summary>
    public sealed record EntryData(int EntryTID, int Slots)
    {
        /// <summary>As a layout writes it: the number and the path of the row, with a blank between.</summary>
        public static EntryData? Parse(string text) =>
            text.Split(' ') is [var slots, var row] && int.TryParse(slots, out var count) ? new(AssetFactory.Instance.FindID(row), count) : null;
    }
}
