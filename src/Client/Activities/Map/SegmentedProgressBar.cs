using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The player's stars in one mode, as a bar with a segment for each journey goal.</summary>
public sealed class SegmentedProgressBar : Component
{
    [FromLayout] private readonly Label m_totalProgressText = null!;
    [FromLayout] private readonly SceneObject m_segmentRoot = null!;
    [FromLayout] private readonly int m_segmentEntryTID;

    private readonly List<SegmentedProgressBarEntry> m_segmentEntries = [];

    public IReadOnlyList<SegmentedProgressBarEntry> SegmentEntries => m_segmentEntries;

    /// <param name="withheldProgress">How many stars are still flying, and aren't counted yet.</param>
    public void Refresh(int withheldProgress, MapMode mapMode)
    {
        DestroySegments();
        CreateSegments(withheldProgress, mapMode);
    }

    public void DestroySegments() => GameObjectPool.ReleaseAllToPool(m_segmentEntries);

    public void CreateSegments(int withheldProgress, MapMode mapMode)
    {
        if (Session.GoalSettings.GetCategoryInfo(GoalType.Journey) is not { HasGoals: true } journeys)
            return;

        var lastTarget = 0;
        foreach (var template in journeys.Goals.Select(id => AssetCacher.Instance.CacheAsset<MORVGoalTemplate>(id)).OfType<MORVGoalTemplate>())
        {
            if ((template.ProgressCounter as JourneyCompleteProgressCounter)?.MapModeCompleted == mapMode
                && CreateSegment(template, withheldProgress, lastTarget))
                lastTarget = template.Target;
        }
        var total = Math.Min((int)m_segmentEntries.Sum(entry => entry.MaxValue), m_segmentEntries.LastOrDefault()?.CurrentValue ?? 0);
        m_totalProgressText.SetText("MAP_STARS", MadlibBlock.With("AMT", total).AddArg("CUR", total).AddArg("MAX", lastTarget));
    }

    public bool CreateSegment(MORVGoalTemplate goalTemplate, int withheldProgress, int lastMax)
    {
        if (GuidingGoalsUI.FindGoal(goalTemplate) is not { } goal
            || GameObjectPool.GetFromPool<SegmentedProgressBarEntry>(m_segmentEntryTID, m_segmentRoot) is not { } entry)
            return false;
        entry.Owner.IsActive = true;
        entry.Owner.Name = goalTemplate.name;
        entry.Init(withheldProgress, lastMax, lastMax == 0, goal);
        m_segmentEntries.Add(entry);
        return true;
    }

    protected override void OnDeactivated() => DestroySegments();
}

/// <summary>One segment. Its width is the number of stars between the previous goal and its own.</summary>
public sealed class SegmentedProgressBarEntry : Component
{
    [FromLayout] private readonly GuidingGoalsProgressBarEntry m_goalEntry = null!;
    [FromLayout] private readonly SceneObject m_endcapRoot = null!, m_standardRoot = null!;
    [FromLayout] private readonly Meter m_endcapFill = null!, m_standardFill = null!;

    private bool m_isEndcap;
    private int m_previousSegementMax;

    public int CurrentValue { get; private set; }

    public float MaxValue { get; private set; }

    /// <summary>How full the segment is, from 0 to 1.</summary>
    [PublicAPI("for tests")] public float FillAmount => Math.Clamp((CurrentValue - m_previousSegementMax) / MaxValue, 0, 1);

    /// <param name="isEndcap">Whether it's the first segment, which has a round end.</param>
    public void Init(int withheldProgress, int previousSegmentMax, bool isEndcap, MORVGoalInstance goalInstance)
    {
        m_isEndcap = isEndcap;
        m_previousSegementMax = previousSegmentMax;
        var progress = goalInstance.Progress - withheldProgress;
        m_goalEntry.AllowCollectionView = progress >= goalInstance.Target;
        m_goalEntry.Initialize(goalInstance.Template, progress, goalInstance.Target);
        MaxValue = goalInstance.Target - previousSegmentMax;
        m_endcapRoot.IsActive = isEndcap;
        m_standardRoot.IsActive = !isEndcap;
        Owner.Get<LayoutItem>()!.FlexibleWidth = MaxValue;
        SetValue(progress);
    }

    public void SetValue(int currentValue)
    {
        CurrentValue = currentValue;
        (m_isEndcap ? m_endcapFill : m_standardFill).SetMeter(Math.Max(0, currentValue - m_previousSegementMax), (int)MaxValue);
    }
}
