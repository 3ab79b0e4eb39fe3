namespace Platform.Achievements;

/// <summary>Incremental achievements are earned step by step.</summary>
public enum AchievementType { Standard, Incremental }

/// <summary>An achievement, as the achievement system lists it.</summary>
public interface IPlatformAchievement
{
    string AchievementID { get; }

    bool IsHidden { get; }

    [PublicAPI] AchievementType Type { get; }

    bool Completed { get; }

    [PublicAPI] string Title { get; }

    [PublicAPI] string Description { get; }

    [PublicAPI] int Points { get; }

    /// <summary>Null until it has been loaded.</summary>
    [PublicAPI] Texture? Image { get; }

    [PublicAPI] DateTime LastReportedDate { get; }

    [PublicAPI] double PercentCompleted { get; set; }

    [PublicAPI]
    void ReportProgress(Action<bool>? callback);
}

/// <summary>The system that stores the achievements.</summary>
public interface IAchievementSystem
{
    /// <summary>Players who aren't signed in with this provider have no achievements. Null if no login is required.</summary>
    AuthenProvider? Provider { get; }

    /// <param name="callback">Receives an empty list if loading fails.</param>
    void LoadAchievements(Action<IReadOnlyList<IPlatformAchievement>> callback);

    /// <param name="progress">In percent.</param>
    void ReportProgress(string achievementID, double progress, Action<bool>? callback);

    /// <summary>Shows the system's own list.</summary>
    void ShowAchievementsUI();
}
