namespace MORV.Client;

/// <summary>The levels of a tiered spender, each with its rewards, and the player's progress.</summary>
public sealed partial class TieredSpenderUI : Component
{
    [FromLayout] private readonly Label m_giftProgressText = null!, m_totalPointProgressText = null!, m_pointProgressToNextText = null!;

    /// <summary>The name and description of the activity.</summary>
    [FromLayout] private readonly AppearanceVisualPanel? m_appearance;

    /// <summary>The progress bar below the levels.</summary>
    [FromLayout] private readonly Image m_fillBar = null!;

    /// <summary>The distance to the first level, relative to the distance between two levels.</summary>
    [FromLayout] private readonly float m_firstEntryFillScale = 1;

    [FromLayout] private readonly CountdownTimer m_countdownTimer = null!;
    [FromLayout] private readonly Image m_spendPointIcon = null!;

    /// <summary>The layouts for a level's row, by its number of rewards.</summary>
    [FromLayout] private readonly List<EntryData> m_entryData = [];

    [FromLayout] private readonly EntryListElement m_entryList = null!;
    [FromLayout] private readonly ScrollView m_scrollRect = null!;
    [FromLayout] private readonly SceneObject m_clickBlocker = null!;

    private MORVActivityInstance? m_activityInstance;
    private TieredSpenderActivityBase? m_activityTemplate;

    /// <summary>Whether the screen is playing something. Meanwhile it ignores clicks, and so does the bar above it.</summary>
    private bool IsBusy
    {
        get;
        set
        {
            if (value != field)
                field = m_clickBlocker.IsActive = ResourcesPanel.BlockingUIOperation = value;
        }
    }

    /// <summary>Initializes the screen. Levels that were reached since the last time are then animated one by one.</summary>
    /// <param name="invModMessage">The rewards for these levels, or null.</param>
    public void Initialize(MORVActivityInstance? activity, int lastProgress, int progress, InventoryModifyingResponseMessage? invModMessage)
    {
        m_activityInstance = activity;
        m_activityTemplate = activity?.Template as TieredSpenderActivityBase;
        if (m_activityTemplate is not { } template)
            return;

        var reached = template.GetLevelIndexForProgress(lastProgress);
        m_appearance?.Initialize(template.Appearance);
        ShowName(template);
        m_spendPointIcon.ApplySprite(template.SpendPointIconTID);
        CreateEntries(lastProgress, progress);
        UpdateProgressText(lastProgress);
        UpdateFillBar(lastProgress);
        UpdateCurrentRewardText(reached);
        StartRoutine(CenterOnRewardCR(Math.Min(reached + 1, m_entryList.EntryCount - 1)));
        m_countdownTimer.SetEndTime(activity!.EndTime);

        // If this is the answer to the first claim, the introduction may still be running.
        if (m_introRoutine is null)
            IsBusy = false;
        if (!activity.IntroSeen && m_introRoutine is null)
            m_introRoutine = StartRoutine(IntroCR());
        m_progressRoutine?.Cancel();
        m_progressRoutine = null;
        if (lastProgress != progress)
            m_progressRoutine = StartRoutine(AdvanceProgressCR(lastProgress, progress, invModMessage));
    }

    public void UpdateProgressText(int progress)
    {
        m_totalPointProgressText.SetMadlibArgs("AMT", progress);
        var toNext = m_activityTemplate!.GetNextRewardProgressRequirement(progress) - progress;
        m_pointProgressToNextText.Owner.IsActive = toNext > 0; // hidden after the last level
        m_pointProgressToNextText.SetMadlibArgs("AMT", toNext);
    }

    public void UpdateFillBar(int progress) => m_fillBar.Fill = GetFill(progress);

    public void UpdateCurrentRewardText(int rewardIndex)
    {
        var rowCount = m_entryList.EntryCount;
        m_giftProgressText.SetText("SPENDER_PLATE", MadlibBlock.With("CUR", Math.Min(rewardIndex + 1, rowCount)).AddArg("MAX", rowCount));
        foreach (var (index, entry) in m_entryList.GetEntryList<TieredSpenderUIEntry>().Index())
            entry.SetNext(index == rewardIndex + 1);
    }

    /// <summary>Returns how full the bar is, from 0 to 1.</summary>
    public float GetFill(int progress)
    {
        if (m_activityTemplate is not { } template || m_entryList.EntryCount == 0)
            return 0;
        var unit = 1 / (m_firstEntryFillScale + m_entryList.EntryCount - 1);
        var level = template.GetLevelIndexForProgress(progress);
        var towardsNext = template.GetPercentTowardsNextLevel(progress);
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

    /// <summary>Creates rows for all completed tiers and the one after them.</summary>
    public void CreateEntries(int lastSeenProgress, int progress)
    {
        ClearEntries();
        var template = m_activityTemplate!;
        var total = 0;
        var icon = template.SpendPointIconTID;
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

    [FromLayout]
    public void OnBackButton()
    {
        if (m_introRoutine is null && m_progressRoutine is null)
            CloseUI();
    }

    protected override void OnActivated() => CurrencyUI.OnOpenShop += CloseUI;

    protected override void OnDeactivated()
    {
        CurrencyUI.OnOpenShop -= CloseUI;
        ClearEntries();
        IsBusy = false;
        m_introRoutine = null;
        m_progressRoutine = null;
    }

    /// <summary>Shows the spender's name in the title bar. All spenders share this screen, so its layout can't contain the name.</summary>
    private void ShowName(TieredSpenderActivityBase template)
    {
        var bar = Owner.Get<ResourcesUIState>()!;
        var state = bar.CopyResourcesState();
        state.m_windowTitle = template.Appearance?.Name ?? new();
        ResourcesUI.PushResourcesState(bar, state);
    }

    [FromLayout]
    private void OnInfoClicked() => m_activityInstance?.OpenInfoUI(null);

    /// <summary>The layout of a level's row, and the number of rewards it is for.</summary>
    public sealed record EntryData(int EntryTID, int Slots)
    {
        /// <summary>Parses an entry of a layout: the number and the row's path, separated by a space.</summary>
        public static EntryData? Parse(string text) =>
            text.Split(' ') is [var slots, var row] && int.TryParse(slots, out var count) ? new(AssetFactory.Instance.FindID(row), count) : null;
    }
}
