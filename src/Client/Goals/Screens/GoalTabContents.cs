using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The goals of one kind. Those that can be collected come first.</summary>
public sealed class GoalTabContents : TabPanelContents
{
    [FromLayout] private readonly GoalType m_goalType = GoalType.Daily;
    [FromLayout] private readonly LocalizationText m_duration = new();
    [FromLayout] private readonly SceneObject? m_entryAnchor;
    [FromLayout] private readonly AlertItem? m_alert;

    private readonly List<GoalEntry> m_entries = [];

    public static GoalSorter Sorter { get; } = new();

    /// <summary>The name of the period for which the goals are set.</summary>
    public LocalizationText Duration => m_duration;

    public GoalType GoalType => m_goalType;

    public IReadOnlyList<GoalEntry> Entries => m_entries;

    public int NumEntries => m_entries.Count;

    public int NumEntriesCompleted => m_entries.Count(entry => entry.IsActiveGoalComplete);

    /// <summary>The goal for completing all the others. It has no row.</summary>
    public MORVGoalInstance? CompleteAllGoalInstance { get; private set; }

    public override void Refresh() => m_entries.ForEach(entry => entry.Refresh());

    public override void SetSelected(bool selected)
    {
        base.SetSelected(selected);
        if (!selected)
            return;
        (MenuUI as GoalsUI)?.SetTab(this);
        m_alert?.MarkActiveAlertsViewed();
    }

    public void OnSelect()
    {
        if (m_entries.Count == 0)
            RecreateGoalEntries();
        else
            Refresh();
        (MenuUI as GoalsUI)?.OnTabContentsShown(this);
    }

    public void Reset(bool markAlertsSeen)
    {
        RecreateGoalEntries();
        if (markAlertsSeen)
            m_alert?.MarkActiveAlertsViewed();
    }

    public void RecreateGoalEntries()
    {
        DestroyGoalsEntries();
        CreateGoalsEntries();
    }

    public void CollectAll()
    {
        foreach (var entry in m_entries.FindAll(entry => entry.ActiveGoalRewardsCollectable))
            entry.CompleteGoal();
        Refresh();
    }

    [PublicAPI]
    public void RefreshGoalButton(GoalInstance? goal) => m_entries.Find(entry => goal is not null && entry.Goal?.ID == goal.ID)?.Refresh();

    public bool CanClaimAll() => m_entries.Exists(entry => entry.ActiveGoalRewardsCollectable);

    public void CreateGoalEntry(MORVGoalInstance goal)
    {
        if (MenuUI is not GoalsUI screen || GameObjectPool.GetFromPool<GoalEntry>(screen.EntryTID, m_entryAnchor) is not { } entry)
            return;
        entry.Owner.IsActive = true;
        entry.Owner.Name = goal.Template?.name ?? nameof(GoalEntry);
        entry.Initialize(goal, screen, this);
        m_entries.Add(entry);
    }

    protected override void OnDeactivated() => DestroyGoalsEntries();

    private void CreateGoalsEntries()
    {
        CompleteAllGoalInstance = null;
        if (m_entryAnchor is null)
            return;

        var goals = MORVGoalManager.Instance.GetGoalsByType(m_goalType)
            .FindAll(goal => goal.IsAvailable(Session) && Session.GoalSystem.FindParentGoal(goal) is null);
        CompleteAllGoalInstance = goals.FindLast(IsForAll);

        // The rows are created in their final order. If they were sorted afterwards, they would change places with every update, and clicks
        // would be lost.
        foreach (var goal in goals.Where(goal => !IsForAll(goal)).OrderBy(goal => goal.GetActiveGoal() as MORVGoalInstance, Sorter))
            CreateGoalEntry(goal);

        static bool IsForAll(MORVGoalInstance goal) => goal.Template?.ProgressCounter is GoalProgressCounter;
    }

    private void DestroyGoalsEntries() => GameObjectPool.ReleaseAllToPool(m_entries);

    /// <summary>
    /// Sorts goals that can be collected first, then those in progress, then those already collected. A row without a goal comes last.
    /// </summary>
    public sealed class GoalSorter : IComparer<GoalEntry>, IComparer<MORVGoalInstance?>
    {
        public int Compare(GoalEntry? lhs, GoalEntry? rhs) => Compare(lhs?.ActiveGoal, rhs?.ActiveGoal);

        public int Compare(MORVGoalInstance? left, MORVGoalInstance? right)
        {
            if (left?.Template is not { } leftTemplate || right?.Template is not { } rightTemplate)
                return (left?.Template is null).CompareTo(right?.Template is null);

            return First(
                left.Collected.CompareTo(right.Collected),
                right.RewardsCollectable.CompareTo(left.RewardsCollectable),
                leftTemplate.SortPriority.CompareTo(rightTemplate.SortPriority),
                string.Compare(right.ID, left.ID, StringComparison.CurrentCulture));
        }

        private static int First(params ReadOnlySpan<int> results)
        {
            foreach (var result in results)
            {
                if (result != 0)
                    return result;
            }
            return 0;
        }
    }
}
