namespace MORV.Shared;

/// <summary>How many faces a die has at which level.</summary>
[CreateETLObjectType("dielevelmilestonetable")]
public sealed class DieLevelMilestoneTable : TemplateObject
{
    [ReorderableListField] public List<Milestone> m_milestones = [];

    public int MaxNumFaces => m_milestones.LastOrDefault()?.m_numFaces ?? 0;

    public int GetNumFaces(int level) =>
        m_milestones.Count(level, static (milestone, level) => milestone.m_level <= level) is > 0 and var reached
            ? m_milestones[reached - 1].m_numFaces
            : 0;

    public int GetUnlockLevel(int faceIndex) => m_milestones.Find(milestone => milestone.m_numFaces > faceIndex)?.m_level ?? 0;

    public override void Check(ContentReport report)
    {
        var pairs = m_milestones.Zip(m_milestones.Skip(1), (low, high) => (Low: low, High: high));
        if (pairs.Any(pair => pair.High.m_level <= pair.Low.m_level || pair.High.m_numFaces <= pair.Low.m_numFaces))
            report.Error(this, nameof(m_milestones), "levels and faces must both rise from row to row");
    }

    public sealed class Milestone : AutoPropertyBase
    {
        public int m_level;
        public int m_numFaces;
    }
}
