using Platform.Goals;
using Platform.GoalsService;

namespace MORV.Client;

/// <summary>One goal: what it asks for, how far it has come, what it pays, and the way to collect that or to go on.</summary>
/// <remarks>Of a goal with subgoals it shows the one that is due.</remarks>
public class GoalEntry : Component
{
    /// <summary>
    /// The goals that the service was asked to collect. By the time it answers, a row may show another goal, or stand for another row.
    /// </summary>
    private static readonly HashSet<string> sm_sentGoalIDs = [];

    private readonly Label? m_titleText, m_descriptionText;
    private readonly Meter? m_progressFill;
    private readonly Label? m_progressText;
    private readonly Button? m_collectButton, m_collectButtonIncomplete, m_goButton;
    private readonly SceneObject? m_collectedAnchor;
    private readonly DisplayInfoListVisual? m_displayInfoList;

    /// <summary>Lit while this very goal can be collected.</summary>
    private readonly AlertItem? m_alertItem;

    /// <summary>Where the rewards fly from; null: from the row.</summary>
    private readonly SceneObject? m_travelEffectAnchor;

    private readonly int m_collectFX;

    /// <summary>Null: it plays where the button was, and outlives the row, which a new list takes away in the same moment.</summary>
    private readonly SceneObject? m_collectFXAnchor;

    /// <summary>What the text of the progress says.</summary>
    private readonly LocalizationText m_progressCaption = "GOAL_PROGRESS";

    private bool m_canRespondToButtonEvents;

    static GoalEntry() => AppStatics.OnReset(sm_sentGoalIDs.Clear);

    public MORVGoalInstance? Goal { get; protected set; }

    /// <summary>The one that is shown and collected.</summary>
    public MORVGoalInstance? ActiveGoal { get; private set; }

    public bool IsActiveGoalComplete => ActiveGoal is { IsCompleted: true };

    public bool ActiveGoalRewardsCollectable => ActiveGoal is { RewardsCollectable: true };

    /// <summary>Places for single rewards; a row may have a list instead.</summary>
    protected List<GoalsRewardEntry> Rewards => m_rewards;

    protected Button? CollectButton => m_collectButton;
    protected Button? GoButton => m_goButton;
    protected GoalsUI? GoalsUI { get; private set; }
    protected GoalTabContents? TabContents { get; private set; }

    /// <summary>Tells the rewards where they are shown.</summary>
    protected virtual string InvItemUIMarker => nameof(GoalEntry);

    /// <summary>Runs on a click on a reward, in place of what it would do.</summary>
    protected virtual Action<EntryVisual>? EntryClickOverride => null;

    private readonly List<GoalsRewardEntry> m_rewards = [];

    /// <param name="goalsUI">The screen to close when the row leads elsewhere.</param>
    public virtual void Initialize(MORVGoalInstance? goal, GoalsUI? goalsUI, GoalTabContents? tabContents)
    {
        Clear();
        Goal = goal;
        GoalsUI = goalsUI;
        TabContents = tabContents;
        AllowButtonEvents();
        Refresh();
    }

    public virtual void Refresh()
    {
        ActiveGoal = Goal?.GetActiveGoal() as MORVGoalInstance;
        m_alertItem?.SetAllGroupsActive(ActiveGoal is not null);
        if (ActiveGoal is not { } goal)
            return;

        m_alertItem?.SetOptionalData(goal.ID);
        UpdateRewardsList(goal.Collected);
        ShowButtons(
            collect: goal is { IsCompleted: true, Collected: false },
            go: !goal.IsCompleted && goal.CanGoToProgressLocation(),
            collected: goal is { IsCompleted: true, Collected: true });

        var target = goal.DisplayTarget;
        ShowTexts(goal.Title, goal.Description, Math.Min(goal.DisplayProgress, target), target, goal.Template?.m_progressCounter);
    }

    public virtual void UpdateRewardsList(bool collected)
    {
        if (m_displayInfoList is null)
            return;
        List<DisplayInfo> rewards = [];
        if (!collected)
            ActiveGoal?.GetRewardDisplayInfo(new(Session), rewards);
        m_displayInfoList.Initialize(rewards, InvItemUIMarker);
    }

    public virtual void Clear()
    {
        GoalsUI = null;
        TabContents = null;
        Goal = null;
        ActiveGoal = null;
    }

    public void CompleteGoal()
    {
        if (ActiveGoal is not null)
            sm_sentGoalIDs.Add(ActiveGoal.ID);
        MORVGoalManager.Instance.CollectRewards(ActiveGoal, (code, _) =>
        {
            if (code == GoalServiceErrorCode.AlreadyCollected)
                ServiceManager.ShowErrorMessage(code, "CollectRewards", null);
            else if (code != GoalServiceErrorCode.None)
                ServiceManager.ShowErrorMessage(code, CompleteGoal, () => { }, "CollectRewards");
        });
    }

    public virtual void OnCollectButton()
    {
        if (m_canRespondToButtonEvents)
            CompleteGoal();
    }

    public virtual void OnGoButton()
    {
        if (m_canRespondToButtonEvents)
            ActiveGoal?.LeaveForProgressLocation(() => GoalsUI?.OnCloseUI());
    }

    /// <summary>Nothing: the goal isn't done.</summary>
    public void OnCollectIncompleteButton()
    {
    }

    /// <summary>Its screen is going away, and takes no more clicks.</summary>
    public void OnParentClosed() => m_canRespondToButtonEvents = false;

    protected void AllowButtonEvents()
    {
        m_canRespondToButtonEvents = true;
        m_rewards.ForEach(reward => reward.Initialize(EntryClickOverride));
    }

    protected override void OnActivated()
    {
        Listen(Session.GoalSystem, nameof(GoalSystemState.OnGoalCollected), (Action<GoalInstance>)OnGoalCollected);
        Listen(Session.GoalSystem, nameof(GoalSystemState.OnGoalProgressAdvanced), (Action<GoalInstance, int>)OnGoalProgressAdvanced);
        Listen(typeof(MORVGoalManager), nameof(MORVGoalManager.OnGoalUpdatesAppliedStart),
            (Action<GoalUpdateResponseMessage>)OnGoalUpdatesAppliedStart);
        Refresh();
    }

    protected override void OnDeactivated()
    {
        m_displayInfoList?.Clear();
        Clear();
    }

    protected virtual void OnGoalCollected(GoalInstance goal)
    {
        if (goal != ActiveGoal)
            return;
        PlayCollectFX();
        // What the goals before it have brought, that screen shows first.
        if (!GoalRewardsSequence.IsUnderWay)
            SKUTravel.StartTravel(AccountingHelpers.COLLECT_GOAL_REWARD, m_travelEffectAnchor ?? Owner);
        Refresh();
    }

    /// <summary>Shows what the collected goal has brought.</summary>
    protected virtual void OnGoalUpdatesAppliedStart(GoalUpdateResponseMessage response)
    {
        var collected = response.GoalMods?.Modifications.OfType<GoalModification_Collect>().FirstOrDefault();
        if (response is not MORVGoalUpdateResponseMessage { Modifications: { } modifications }
            || collected is null || !sm_sentGoalIDs.Remove(collected.GoalID))
            return;

        GoalRewardsSequence.Show(modifications.GetRewards(AccountingHelpers.COLLECT_GOAL_REWARD));
    }

    protected void ShowButtons(bool collect, bool go, bool collected = false)
    {
        m_collectButtonIncomplete?.Owner.IsActive = false;
        m_collectButton?.Owner.IsActive = collect;
        m_goButton?.Owner.IsActive = go;
        m_collectedAnchor?.IsActive = collected;
    }

    protected void ShowTexts(LocalizationText? title, LocalizationText? description, int current, int target, ProgressCounter? counter = null)
    {
        var values = MadlibBlock.With("AMT", target).AddArg("CUR", current).AddArg("MAX", target).AddArg("NAME", TabContents?.Duration);
        counter?.AddMadlibs(values);
        m_titleText?.SetText(title, values);
        m_descriptionText?.SetText(description, values);
        m_progressFill?.SetMeter(current, Math.Max(target, 1));
        m_progressText?.Owner.IsActive = target > 0;
        m_progressText?.SetText(m_progressCaption, values);
    }

    /// <summary>Shows the first reward in the first place for one; a reward of another kind leaves that as it was.</summary>
    protected void ShowFirstReward<TInfo>(IGoalAsset? asset, bool completed) where TInfo : MORVDisplayInfo
    {
        if (asset is null || m_rewards is not [var place, ..])
            return;
        List<DisplayInfo> rewards = [];
        asset.GetRewardDisplayInfo(new(Session), rewards);
        if (rewards is [TInfo first, ..])
            place.Initialize(first, null);
        place.ToggleCompleted(completed);
    }

    private void PlayCollectFX()
    {
        var effect = EffectHelper.CreateEffectUI(m_collectFX, m_collectFXAnchor ?? UICanvas.GetUICanvas(SKUTravel.CANVAS)?.Owner);
        if (m_collectFXAnchor is null && (m_collectButton?.Owner ?? Owner).Box is { } place)
            effect?.Owner.Position = UICanvas.MiddleOf(place);
    }

    private void OnGoalProgressAdvanced(GoalInstance goal, int delta)
    {
        if (goal == ActiveGoal)
            Refresh();
    }
}
