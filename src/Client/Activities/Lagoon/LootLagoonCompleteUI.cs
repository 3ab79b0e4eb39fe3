namespace MORV.Client;

/// <summary>
/// The final screen of a visit to the lagoon: why it's over, what each goblin paid, and the rewards for the player's progress. The button
/// claims these, ends the visit, and returns to the hub.
/// </summary>
public sealed class LootLagoonCompleteUI : Component
{
    private const string LOOT_LAGOON_COMPLETE = "LOOTLAGOONCOMPLETE", SHOW_REWARDS_TRIGGER = "tShowRewards";

    [FromLayout] private readonly List<HeaderData> m_headerData = [];
    [FromLayout] private readonly List<LootLagoonCompleteGoblinEntry> m_goblinEntries = [];
    [FromLayout] private readonly DisplayInfoListVisual? m_progressRewardList;
    [FromLayout] private readonly SceneObject? m_rewardsLabel, m_noRewardsLabel;
    [FromLayout] private readonly Animator? m_mainAnimator;
    [FromLayout] private readonly float m_waitBeforeStart, m_waitBetweenGoblins, m_waitBeforeRewards;

    private MORVActivityInstance? m_activityInstance;
    private LootLagoonActivityTemplate? m_activityTemplate;
    private Reason m_reason = Reason.None;
    private Routine? m_rewardRoutine;
    private Action? m_onCloseCallback;
    private bool m_overrideSwitchGamePhase, m_waitingForRewardsClaim, m_claimedRewards;

    /// <summary>Why the visit is over. With None, the screen finds out by itself.</summary>
    public enum Reason { None = -1, GoblinsDefeated, PlayerDefeated, OutOfTurns, EventEnded, PlayerQuit }

    private static ActivitySaveDataContainer Data => Session.ActivitySaveData;

    /// <summary>Initializes the screen for the current lagoon.</summary>
    public void Initialize() => Initialize(
        MORVActivityManager.Instance.GetActivity<MORVActivityInstance>(Session.CurrentGameModeTID), Reason.None, null,
        overrideSwitchGamePhase: false);

    /// <param name="overrideSwitchGamePhase">Whether the callback leaves the board. Otherwise this screen does.</param>
    public void Initialize(MORVActivityInstance? instance, Reason reason, Action? onCloseCallback, bool overrideSwitchGamePhase)
    {
        m_activityInstance = instance;
        m_activityTemplate = instance?.Template as LootLagoonActivityTemplate;
        if (m_activityTemplate is not { } lagoon)
            return;

        m_reason = reason == Reason.None ? GetReason() : reason;
        m_onCloseCallback = onCloseCallback;
        m_overrideSwitchGamePhase = overrideSwitchGamePhase;
        var header = m_headerData.Find(header => header.Reason == m_reason);
        m_headerData.ForEach(other => other.Header.IsActive = other == header);
        for (var i = 0; i < Math.Min(m_goblinEntries.Count, Math.Min(lagoon.GoblinEncounters.Count, Data.LootLagoonRewards.Count)); i++)
        {
            m_goblinEntries[i].Initialize(
                lagoon, Session.Loader.LoadAsset<EncounterCardTemplate>(lagoon.GoblinEncounters[i]), Data.LootLagoonRewards[i], i);
        }

        var rewards = GetProgressRewards();
        m_progressRewardList?.Initialize(rewards, LOOT_LAGOON_COMPLETE);
        m_rewardsLabel?.IsActive = rewards.Count > 0;
        m_noRewardsLabel?.IsActive = rewards.Count == 0;
        m_rewardRoutine = StartRoutine(ShowRewardsCR());
        AudioManager.PlaySound(m_reason == Reason.GoblinsDefeated ? "trophy" : "unfold");
    }

    /// <summary>Finds out why a visit has ended by itself. If the player gives it up, whoever opens the screen passes that reason.</summary>
    public Reason GetReason() => m_activityInstance is not { IsActive: true } ? Reason.EventEnded
        : Data.LootLagoonDefeatedGoblinCount == m_activityTemplate!.GoblinEncounters.Count ? Reason.GoblinsDefeated
        : m_activityTemplate.GetRollCurrencyBalance(Session) < 1 ? Reason.OutOfTurns
        : Reason.PlayerDefeated;

    /// <summary>Returns the rewards of all levels that were reached, added up by kind.</summary>
    public List<SKUAmount> GetProgressRewards()
    {
        var progress = Data.GetActivityData(m_activityTemplate!.TID)?.Progress ?? 0;
        var reached = Enumerable.Range(0, m_activityTemplate.GetLevelIndexForProgress(progress) + 1);
        return [.. new SKUAmountAccumulator(Session, reached.SelectMany(level => m_activityTemplate.GetLevel(level)!.Rewards)).GetTotalsAsSKUAmount()];
    }

    public IEnumerator ShowRewardsCR()
    {
        yield return Wait.Seconds(m_waitBeforeStart);
        foreach (var (index, goblin) in m_goblinEntries.Index())
        {
            goblin.ShowGoblin();
            if (index + 1 < m_goblinEntries.Count)
                yield return Wait.Seconds(m_waitBetweenGoblins);
        }

        yield return Wait.Seconds(m_waitBeforeRewards);
        m_mainAnimator?.SetTrigger(SHOW_REWARDS_TRIGGER);
        m_rewardRoutine = null;
    }

    [FromLayout]
    public void OnContinueButton()
    {
        if (m_rewardRoutine is { IsDone: false } || m_activityInstance is null || m_waitingForRewardsClaim || m_claimedRewards)
            return;
        m_waitingForRewardsClaim = true;
        ClaimRewards();
    }

    protected override void OnDeactivated()
    {
        m_progressRewardList?.Clear();
        m_rewardRoutine = null;
        m_onCloseCallback = null;
        m_waitingForRewardsClaim = false;
        m_claimedRewards = false;
    }

    /// <summary>Claims the rewards. After an error the player can try again. Rewards that aren't claimed now are offered in the hub.</summary>
    private void ClaimRewards() => MORVActivityManager.Instance.ClaimRewards(
        m_activityInstance!.TID, new ActivityAlwaysReloadNetworkErrorHandler(ClaimRewards), OnRewardsClaimed);

    private void OnRewardsClaimed(ActivityInstance? activity, ClaimActivityRewardsResponse? response, InventoryModifyingResponseMessage? mods)
    {
        if (response is null || m_claimedRewards || m_activityInstance is null)
            return;
        m_waitingForRewardsClaim = false;
        m_claimedRewards = true;
        if (Data.LootLagoonSessionOpen)
            EndLootLagoonSession();
        else
            OnSessionClosed(m_activityInstance);
    }

    private void EndLootLagoonSession() => MORVActivityManager.Instance.EndLootLagoonSession(
        m_activityInstance!.TID, new ActivityAlwaysReloadNetworkErrorHandler(EndLootLagoonSession), OnSessionClosed);

    private void OnSessionClosed(MORVActivityInstance? activity)
    {
        if (activity is null || m_activityTemplate is null)
            return;
        if (!m_overrideSwitchGamePhase && Session.CurrentGameMode == m_activityTemplate)
            GameManager.Instance.SetNextPhase(new HomePhase());
        var onClose = m_onCloseCallback;
        m_onCloseCallback = null;
        onClose?.Invoke();
        UIManager.CloseUI(this);
    }

    /// <summary>The header for one of the reasons.</summary>
    public sealed class HeaderData : Component
    {
        [FromLayout] private readonly Reason m_reason;

        public Reason Reason => m_reason;

        public SceneObject Header => Owner;
    }
}
