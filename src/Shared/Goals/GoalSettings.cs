namespace MORV.Shared;

/// <summary>The categories of goals.</summary>
public static class GoalSettings
{
    /// <summary>Saves hold these numbers.</summary>
    public enum GoalType
    {
        BoardStory, Daily, Achievements, Weekly, Monthly, Lifetime, Playtime, Guiding, Journey, Guild, BoardSideQuest,
    }
}
