namespace MORV.Shared;

/// <summary>A cost table, regardless of the type of its rows.</summary>
public interface IProgressionCost
{
    int ProgressCount { get; }

    BasicProgressionCost? GetCostByIndex(int index);
}

/// <summary>The cost of one kind of progress. Row i describes level i, or rank i.</summary>
[DataSheetObject(AllFields = true)]
public abstract class BaseProgressionCostTemplate<T> : TemplateObject, IProgressionCost where T : BasicProgressionCost
{
    public List<T> m_progressionCosts = [];

    public int ProgressCount => m_progressionCosts.Count;

    public T? GetCostForIndex(int index) => m_progressionCosts.ElementAtOrDefault(index);

    public BasicProgressionCost? GetCostByIndex(int index) => GetCostForIndex(index);

    public T? GetCostForNextIndex(int index) => GetCostForIndex(index + 1);

    public T? GetCostForIndexOrLast(int index) => GetCostForIndex(Math.Min(index, ProgressCount - 1));

    /// <summary>Returns the highest step that can be reached with an amount of experience, or -1 if there is none.</summary>
    public int GetProgressionIndexForXPValue(int xp) =>
        xp < 0 ? -1 : m_progressionCosts.FindLastIndex(row => row?.m_xpRequired <= xp);

    public override void Check(ContentReport report)
    {
        for (var i = 1; i < ProgressCount; i++)
        {
            if (m_progressionCosts[i]?.m_xpRequired < m_progressionCosts[i - 1]?.m_xpRequired)
                report.Error(this, nameof(m_progressionCosts), $"row {i} needs less experience than the row before it");
        }
    }
}

[CreateETLObjectType("basicprogressioncost")]
public sealed class BasicProgressionCostTemplate : BaseProgressionCostTemplate<BasicProgressionCost>;

[CreateETLObjectType("skillprogressioncost")]
public sealed class SkillProgressionCostTemplate : BaseProgressionCostTemplate<SkillProgressionCost>;

[CreateETLObjectType("playerprogressioncost")]
public sealed class PlayerProgressionCostTemplate : BaseProgressionCostTemplate<PlayerProgressionCost>;

[CreateETLObjectType("upgradeprogressioncost")]
public sealed class UpgradeProgressionCostTemplate : BaseProgressionCostTemplate<UpgradeProgressionCost>
{
    public UpgradeProgressionCost? GetUpgradeRow(ProgressionSaveData? progress) =>
        progress is null ? null : GetCostForIndex(progress.m_level);
}
