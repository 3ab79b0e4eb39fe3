using Platform.Goals;
using Platform.GoalsService;

namespace MORV.Client;

/// <summary>A row for one goal, with what it asks for, the progress, the reward, and buttons for collecting it or for going on.</summary>
/// <remarks>If a goal has subgoals, the current one is shown.</remarks>
public class GoalEntry : Component
{
    /// <summary>
    /// The goals that the service has been asked to collect. They aren't stored in the row, because by the time the service answers, a row
    /// may show a different goal, or have been replaced.
    /// </summary>
    private static readonly HashSet<string> sm_sentGoalIDs = [];

    [FromLayout] private readonly Label? m_titleText, m_descriptionText;
    [FromLayout] private readonly Meter? m_progressFill;
    [FromLayout] private readonly Label? m_progressText;
    [FromLayout] private readonly Button? m_collectButton, m_collectButtonIncomplete, m_goButton;
    [FromLayout] private readonly SceneObject? m_collectedAnchor;
    [FromLayout] private readonly DisplayInfoListVisual? m_displayInfoList;
    [FromLayout] private readonly List<GoalsRewardEntry> m_rewards = [];

    /// <summary>Lit while this particular goal can be collected.</summary>
    [FromLayout] private readonly AlertItem? m_alertItem;

    /// <summary>Where the rewards fly from; null for the row itself.</summary>
    [FromLayout] private readonly SceneObject? m_travelEffectAnchor;

    [FromLayout] private readonly int m_collectFX;

    /// <summary>If null, the effect is played where the button was, but outside the row, because the row may be removed at the same moment.</summary>
    [FromLayout] private readonly SceneObject? m_collectFXAnchor;

    /// <summary>The text that shows the progress.</summary>
    [FromLayout] private readonly LocalizationText m_progressCaption = "GOAL_PROGRESS";

    private bool m_canRespondToButtonEvents;

    static GoalEntry() => AppStatics.OnReset(sm_sentGoalIDs.Clear);

    public MORVGoalInstance? Goal { get; protected set; }

    /// <summary>The goal that is shown and collected: this goal, or its current subgoal.</summary>
    public MORVGoalInstance? ActiveGoal { get; private set; }

    public bool IsActiveGoalComplete => ActiveGoal is { IsCompleted: true };

    public bool ActiveGoalRewardsCollectable => ActiveGoal is { RewardsCollectable: true };

    /// <summary>Slots for single rewards. Some rows have a list instead.</summary>
    protected List<GoalsRewardEntry> Rewards => m_rewards;

    protected Button? CollectButton => m_collectButton;
    protected Button? GoButton => m_goButton;
    protected GoalsUI? GoalsUI { get; private set; }
    protected GoalTabContents? TabContents { get; private set; }

    /// <summary>Tells the entries of the rewards where they are shown.</summary>
    protected virtual string InvItemUIMarker => nameof(GoalEntry);

    /// <summary>Called when a reward is clicked, instead of its default action.</summary>
    protected virtual Action<EntryVisual>? EntryClickOverride => null;

    /// <param name="goalsUI">The screen to close if the row leads to another place.</param>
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
        ShowTexts(goal.Title, goal.Description, Math.Min(goal.DisplayProgress, target), target, goal.Template?.ProgressCounter);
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

    [FromLayout]
    public virtual void OnCollectButton()
    {
        if (m_canRespondToButtonEvents)
            CompleteGoal();
    }

    [FromLayout]
    public virtual void OnGoButton()
    {
        if (m_canRespondToButtonEvents)
            ActiveGoal?.LeaveForProgressLocation(() => GoalsUI?.OnCloseUI());
    }

    /// <summary>Does nothing, because the goal isn't complete.</summary>
    [PublicAPI]
    public void OnCollectIncompleteButton()
    {
    }

    /// <summary>Called when the screen is closing, so that the row ignores further clicks.</summary>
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
        SKUTravel.StartTravel(AccountingHelpers.COLLECT_GOAL_REWARD, m_travelEffectAnchor ?? Owner);
        Refresh();
    }

    /// <summary>Shows the rewards of the collected goal.</summary>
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

    /// <summary>Shows the first reward in the first slot. If it is of a different type, the slot keeps its content.</summary>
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
