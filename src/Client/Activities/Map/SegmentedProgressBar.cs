using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The player's way through the boards of one mode, as a bar in segments. Each ends at a journey goal.</summary>
public sealed class SegmentedProgressBar : Component
{
    private readonly Label m_totalProgressText = null!;
    private readonly SceneObject m_segmentRoot = null!;
    private readonly int m_segmentEntryTID;
    private readonly List<SegmentedProgressBarEntry> m_segmentEntries = [];

    public IReadOnlyList<SegmentedProgressBarEntry> SegmentEntries => m_segmentEntries;

    /// <param name="withheldProgress">A star that hasn't landed yet doesn't count.</param>
    public void Refresh(int withheldProgress, MapMode mapMode)
    {
        DestroySegments();
        CreateSegments(withheldProgress, mapMode);
    }

    public void DestroySegments() => GameObjectPool.ReleaseAllToPool(m_segmentEntries);

    protected override void OnDeactivated() => DestroySegments();

    private void CreateSegments(int withheldProgress, MapMode mapMode)
    {
        if (Session.GoalSettings.GetCategoryInfo(GoalType.Journey) is not { HasGoals: true } journeys)
            return;

        var lastTarget = 0;
        foreach (var template in journeys.Goals.Select(id => AssetCacher.Instance.CacheAsset<MORVGoalTemplate>(id)).OfType<MORVGoalTemplate>())
        {
            if ((template.m_progressCounter as JourneyCompleteProgressCounter)?.MapModeCompleted == mapMode
                && CreateSegment(template, withheldProgress, lastTarget))
                lastTarget = template.Target;
        }
        var total = Math.Min((int)m_segmentEntries.Sum(entry => entry.MaxValue), m_segmentEntries.LastOrDefault()?.CurrentValue ?? 0);
        m_totalProgressText.SetText("MAP_STARS", MadlibBlock.With("AMT", total).AddArg("CUR", total).AddArg("MAX", lastTarget));
    }

    private bool CreateSegment(MORVGoalTemplate goalTemplate, int withheldProgress, int lastMax)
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
}

/// <summary>One segment: as wide as its goal asks for more than the last, and filled as far as the player has come in it.</summary>
public sealed class SegmentedProgressBarEntry : Component
{
    private readonly GuidingGoalsProgressBarEntry m_goalEntry = null!;
    private readonly SceneObject m_endcapRoot = null!, m_standardRoot = null!;
    private readonly Meter m_endcapFill = null!, m_standardFill = null!;

    /// <summary>How many stars its reward asks for.</summary>
    private readonly Label m_target = null!;

    private bool m_isEndcap;
    private int m_previousSegementMax;

    public int CurrentValue { get; private set; }

    public float MaxValue { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float FillAmount => Math.Clamp((CurrentValue - m_previousSegementMax) / MaxValue, 0, 1);

    /// <param name="isEndcap">It is the first, and begins round.</param>
    public void Init(int withheldProgress, int previousSegmentMax, bool isEndcap, MORVGoalInstance goalInstance)
    {
        (m_isEndcap, m_previousSegementMax) = (isEndcap, previousSegmentMax);
        var progress = goalInstance.Progress - withheldProgress;
        m_goalEntry.AllowCollectionView = progress >= goalInstance.Target;
        m_goalEntry.Initialize(goalInstance.Template, progress, goalInstance.Target);
        m_target.SetNumber(goalInstance.Target);
        MaxValue = goalInstance.Target - previousSegmentMax;
        (m_endcapRoot.IsActive, m_standardRoot.IsActive) = (isEndcap, !isEndcap);
        Owner.Get<LayoutItem>()!.FlexibleWidth = MaxValue;
        SetValue(progress);
    }

    public void SetValue(int currentValue)
    {
        CurrentValue = currentValue;
        (m_isEndcap ? m_endcapFill : m_standardFill).SetMeter(Math.Max(0, currentValue - m_previousSegementMax), (int)MaxValue);
    }
}
