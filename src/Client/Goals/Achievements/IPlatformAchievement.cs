namespace Platform.Achievements;

/// <summary>Incremental ones are earned step by step.</summary>
public enum AchievementType { Standard, Incremental }

/// <summary>An achievement as the machine's own list of them has it.</summary>
public interface IPlatformAchievement
{
    string AchievementID { get; }

    bool IsHidden { get; }

    AchievementType Type { get; }

    bool Completed { get; }

    string Title { get; }

    string Description { get; }

    int Points { get; }

    /// <summary>Null until it was loaded.</summary>
    Texture? Image { get; }

    DateTime LastReportedDate { get; }

    double PercentCompleted { get; set; }

    void ReportProgress(Action<bool>? callback);
}

/// <summary>Where achievements are kept.</summary>
public interface IAchievementSystem
{
    /// <summary>Whoever isn't signed in with it has no achievements. Null: everybody has them.</summary>
    AuthenProvider? Provider { get; }

    /// <param name="callback">Gets an empty list if that fails.</param>
    void LoadAchievements(Action<IReadOnlyList<IPlatformAchievement>> callback);

    /// <param name="progress">In percent.</param>
    void ReportProgress(string achievementID, double progress, Action<bool>? callback);

    /// <summary>Shows the system's own list.</summary>
    void ShowAchievementsUI();
}
