using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>
/// The screen with the guiding goals, which lead a new player through the game: the current goal, those that follow, and the milestones.
/// </summary>
public sealed class GuidingGoalsUI : Component
{
    [FromLayout] private readonly Label m_partCountText = null!, m_totalProgressText = null!;
    [FromLayout] private readonly Meter m_totalProgressFill = null!;
    [FromLayout] private readonly int m_guidingGoalsEntryTID;
    [FromLayout] private readonly CullToRect m_guidingGoalsCullRect = null!;
    [FromLayout] private readonly int m_progBarEntriesTID;
    [FromLayout] private readonly Box m_progBarEntryAnchor = null!;
    [FromLayout] private readonly SceneObject m_done = null!;

    private readonly List<GuidingGoalCullNodeData> m_guidingGoalsEntries = [];
    private readonly List<GuidingGoalsProgressBarEntry> m_progBarEntries = [];

    /// <summary>Whether a reward is being collected. The list mustn't be rebuilt meanwhile.</summary>
    private bool m_suspendRefresh;

    public static GuidingGoalsUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<GuidingGoalsUI>(MORVUISettings.Instance.GuidingGoalsUITID);
        screen?.Initialize();
        return screen;
    }

    /// <summary>Closes the screen, and goes to the place where the player can make progress with the goal.</summary>
    internal static void LeaveFor(MORVGoalInstance goal) =>
        goal.LeaveForProgressLocation(() => UIManager.Instance.GetUI<GuidingGoalsUI>()?.CloseUI());

    public void Initialize()
    {
        m_suspendRefresh = false;
        Refresh();
    }

    public void Refresh()
    {
        if (m_suspendRefresh)
            return;
        DestroyGuidingGoalsEntries();
        CreateGuidingGoalsEntries();
    }

    public void SuspendRefresh(bool value) => m_suspendRefresh = value;

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    /// <summary>Shows an arrow to the next row in every row but the last.</summary>
    public void UpdateShowArrow(GuidingGoalsEntry entry)
    {
        var index = entry.GoalTemplate is { } template ? m_guidingGoalsCullRect.GetIndex(template) : -1;
        m_guidingGoalsEntries.ElementAtOrDefault(index)?.ShowArrow(index < m_guidingGoalsEntries.Count - 1);
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.GoalsResourcesState);
        Listen(Session.GoalSystem, nameof(GoalSystemState.OnGoalCollected),
            (Action<GoalInstance>)(_ => MORVGoalManager.Instance.CheckForGoalsUpdate()));
        Listen(Session, nameof(Session.OnGoalsRefreshed), Refresh);
        Listen(MORVGoalManager.Instance, nameof(MORVGoalManager.OnGoalError), (Action<GoalServiceErrorCode>)(_ => SuspendRefresh(false)));
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        DestroyGuidingGoalsEntries();
    }

    private void DestroyGuidingGoalsEntries()
    {
        m_guidingGoalsCullRect.Clear();
        m_guidingGoalsEntries.Clear();
        GameObjectPool.ReleaseAllToPool(m_progBarEntries);
    }

    private void CreateGuidingGoalsEntries()
    {
        if (Session.GoalSettings.GetCategoryInfo(GoalType.Guiding) is not { HasGoals: true } chain)
            return;

        List<(MORVGoalTemplate Template, int Position)> milestones = [];
        var done = 0;
        var goals = 0;
        var isPastMilestone = false;
        var wasCollectedSeen = false;
        MORVGoalInstance? active = null;
        foreach (var template in chain.Goals.Select(id => AssetCacher.Instance.CacheAsset<MORVGoalTemplate>(id)).OfType<MORVGoalTemplate>())
        {
            if (template.Featured)
            {
                milestones.Add((template, goals));
                isPastMilestone |= active is not null;
                continue;
            }

            goals++;
            if (active is not null)
            {
                // Of the goals after the current one, only the rest of its part is shown.
                if (!isPastMilestone)
                    AddRow(null, template);
                continue;
            }

            var goal = FindGoal(template);
            if (goal is null || goal.Collected)
            {
                // A goal that the player never had, because it is older than their first collected one, counts as done.
                done += goal is not null || !wasCollectedSeen ? 1 : 0;
                wasCollectedSeen |= goal is not null;
                continue;
            }
            active = goal;
            AddRow(goal, template);
        }

        m_done.IsActive = active is null;
        m_totalProgressText.SetText("GOAL_WAY_PROGRESS", MadlibBlock.With("CUR", done).AddArg("MAX", goals));
        m_totalProgressFill.SetMeter(done, Math.Max(goals, 1));
        CreateMilestones(milestones);
        UpdatePartText();
    }

    private void CreateMilestones(List<(MORVGoalTemplate Template, int Position)> milestones)
    {
        var previous = 0;
        foreach (var (template, position) in milestones)
        {
            if (GameObjectPool.GetFromPool<GuidingGoalsProgressBarEntry>(m_progBarEntriesTID, m_progBarEntryAnchor.Owner) is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            entry.Owner.Name = template.name;
            m_progBarEntries.Add(entry);
            var place = new Vector2((float)m_progBarEntries.Count / milestones.Count, 0.5f);
            entry.Owner.Box!.AnchorMin = place;
            entry.Owner.Box.AnchorMax = place;
            entry.Owner.Box.AnchoredPosition = Vector2.Zero;
            entry.Initialize(template, CountDone(previous, position), position - previous);
            previous = position;
        }
    }

    private void UpdatePartText()
    {
        var parts = Math.Max(m_progBarEntries.Count, 1);
        var current = Math.Min(1 + m_progBarEntries.Count(entry => entry.IsActiveGoalComplete), parts);
        m_partCountText.SetText("GOAL_WAY_PART", MadlibBlock.With("CUR", current).AddArg("MAX", parts));
    }

    /// <summary>How many steps of a part the player has completed.</summary>
    private int CountDone(int from, int to) => Math.Clamp(m_totalProgressFill.MeterCount, from, to) - from;

    private void AddRow(MORVGoalInstance? goal, MORVGoalTemplate template)
    {
        var row = new GuidingGoalCullNodeData(m_guidingGoalsEntryTID, this, goal, template);
        m_guidingGoalsEntries.Add(row);
        m_guidingGoalsCullRect.AddCullNode(row);
    }

    internal static MORVGoalInstance? FindGoal(MORVGoalTemplate template) =>
        MORVGoalManager.Instance.FindFirstGoalForID(MORVGoalInstance.GetGoalIDFromTID(template.TID)) as MORVGoalInstance;
}

/// <summary>A row in the list of guiding goals.</summary>
public sealed class GuidingGoalCullNodeData(int rowTID, GuidingGoalsUI parent, MORVGoalInstance? goal, MORVGoalTemplate goalTemplate)
    : PoolCullNodeData<GuidingGoalsEntry>(rowTID)
{
    public GuidingGoalsUI Parent => parent;

    /// <summary>Null if the goal is locked.</summary>
    public MORVGoalInstance? Goal => goal;

    public MORVGoalTemplate GoalTemplate => goalTemplate;

    public override bool Contains(object thing) => ReferenceEquals(thing, goalTemplate);

    [PublicAPI]
    public void Refresh() => Instance?.Refresh();

    public void ShowArrow(bool value) => Instance?.ShowArrow(value);

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Owner.Name = goalTemplate.name;
        Instance?.Initialize(goal, goalTemplate, parent);
    }
}
