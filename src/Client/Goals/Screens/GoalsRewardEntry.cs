namespace MORV.Client;

/// <summary>A slot for one reward of a goal.</summary>
public sealed class GoalsRewardEntry : Component
{
    public const string GOALS_REWARD_UI_MARKER = "GoalsRewardEntry";

    [FromLayout] private readonly SceneObject m_rewardAnchor = null!;
    [FromLayout] private readonly Image? m_iconCompleted;
    [FromLayout] private readonly SceneObject? m_completed;

    private MORVDisplayInfo? m_info;
    private GoalsUI? m_goalsUI;
    private EntryVisual? m_entry;
    private Action<EntryVisual>? m_entryClickOverride;

    /// <summary>Whether the goal has been collected.</summary>
    public bool IsCompleted { get; private set; }

    /// <param name="goalsUI">Null if the reward can always be inspected.</param>
    public void Initialize(MORVDisplayInfo? info, GoalsUI? goalsUI)
    {
        if (info is null)
            return;

        m_info = info;
        m_goalsUI = goalsUI;
        info.BalanceDisplay = info.MaxAmount >= 2 ? BalanceDisplayType.On : BalanceDisplayType.Off;
        m_iconCompleted?.ApplySprite(info.SpriteTID);
        Refresh();
    }

    public void Initialize(Action<EntryVisual>? entryClickOverride) => m_entryClickOverride = entryClickOverride;

    public void Refresh()
    {
        RecreateRewardEntry();
        m_completed?.IsActive = m_info is not null && IsCompleted;
    }

    public void RecreateRewardEntry()
    {
        ReleaseEntry();
        if (m_info is null)
            return;
        var own = m_info.GetScaledEntryTID();
        m_entry = GameObjectPool.GetFromPool<EntryVisual>(own != tid.NULL ? own : MORVUISettings.Instance.GoalRewardEntryTID, m_rewardAnchor);
        m_entry?.ObjectTransform.FullReset(resetAnchor: true);
        m_entry?.Owner.IsActive = true;
        m_entry?.Initialize(m_info, GOALS_REWARD_UI_MARKER, m_entryClickOverride);
    }

    public void ToggleCompleted(bool completed)
    {
        IsCompleted = completed;
        Refresh();
    }

    /// <summary>Lets the goal's rewards fly from here.</summary>
    [PublicAPI]
    public void OnCollected(Action<object?>? onComplete)
    {
        SKUTravel.StartTravel(AccountingHelpers.COLLECT_GOAL_REWARD, Owner);
        onComplete?.Invoke(null);
    }

    /// <summary>Shows what the reward is, unless the goals screen forbids that.</summary>
    [PublicAPI]
    public void OnTapItem()
    {
        if (m_goalsUI is { CanInspectRewards: false } || m_info is not AppearanceDisplayInfo info)
            return;
        if (info.SaveData is { } item)
            InventoryItemInspectorUI.OpenUI(item);
        else
            OnScreen.Of<IInspectable>(info.OriginalObject)?.ShowGenericInspector();
    }

    protected override void OnDeactivated()
    {
        ReleaseEntry();
        m_entryClickOverride = null;
        m_info = null;
        IsCompleted = false;
    }

    private void ReleaseEntry()
    {
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = null;
    }
}
