namespace MORV.Shared;

/// <summary>The goals of each type, and when they are reset.</summary>
[CreateETLObjectType("goalsettings")]
public sealed class GoalSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/goals");

    [ReorderableListField] private readonly List<CategoryInfo> m_goalGroups = [];

    /// <summary>In seconds after midnight, UTC.</summary>
    public int m_dailyResetTime;

    /// <summary>The numeric values are stored in saves.</summary>
    public enum GoalType
    {
        BoardStory, Daily, Achievements, Weekly, Monthly, Lifetime, Playtime, Guiding, Journey, Guild, BoardSideQuest,
    }

    public IReadOnlyList<CategoryInfo> AllCategoryInfo => m_goalGroups;

    public CategoryInfo? GetCategoryInfo(GoalType goalType) => m_goalGroups.Find(group => group.Type == goalType);

    /// <summary>Returns when goals that last a day are next reset, or <see cref="DateTime.MaxValue"/> for all others.</summary>
    public DateTime GetResetDate(GoalType goalType, DateTime utcNow)
    {
        if (goalType is not (GoalType.Daily or GoalType.Playtime or GoalType.Guild))
            return DateTime.MaxValue;
        var today = utcNow.Date.AddSeconds(m_dailyResetTime);
        return utcNow >= today ? today.AddDays(1) : today;
    }

    public override void Check(ContentReport report)
    {
        if (m_goalGroups.Select(group => group.Type).Distinct().Count() != m_goalGroups.Count)
            report.Error(this, nameof(m_goalGroups), "each category may occur only once");
        if (m_dailyResetTime is < 0 or >= TimeHelpers.SECONDS_PER_DAY)
            report.Error(this, nameof(m_dailyResetTime), $"must be a second of the day, from 0 to {TimeHelpers.SECONDS_PER_DAY - 1}");
    }

    /// <summary>The goals of one kind.</summary>
    public sealed class CategoryInfo : AutoPropertyBase
    {
        private readonly GoalType m_category;
        [TemplateIDField(typeof(MORVGoalTemplate))] private readonly List<int> m_goals = [];

        /// <summary>How many goals are drawn for each round, not counting the one for completing all others; -1 for all.</summary>
        private readonly int m_numToSelect = -1;

        private readonly LocalizationText m_name = new();

        public GoalType Type => m_category;
        public IReadOnlyList<int> Goals => m_goals;
        public int NumToSelect => m_numToSelect;
        public LocalizationText Name => m_name;
        public bool HasGoals => m_goals.Count > 0;
    }
}
