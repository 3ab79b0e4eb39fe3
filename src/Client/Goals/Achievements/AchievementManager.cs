namespace Platform.Achievements;

/// <summary>Gives access to the player's achievements.</summary>
public abstract class AchievementManager : Singleton<AchievementManager>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(AchievementManager));

    private IAchievementSystem? m_achievementSystem;

    // If the player isn't logged in as the system requires, these methods do nothing, and don't call back.

    [PublicAPI]
    public void LoadAchievements(Action<IReadOnlyList<IPlatformAchievement>> callback) =>
        SystemFor(nameof(LoadAchievements))?.LoadAchievements(callback);

    /// <param name="progress">In percent.</param>
    public void ReportProgress(string achievementID, double progress, Action<bool>? callback) =>
        SystemFor(nameof(ReportProgress))?.ReportProgress(achievementID, progress, callback);

    [PublicAPI]
    public void ShowAchievementsUI() => SystemFor(nameof(ShowAchievementsUI))?.ShowAchievementsUI();

    protected override void OnCreateInstance() => m_achievementSystem = CreateSystem();

    protected abstract IAchievementSystem? CreateSystem();

    private IAchievementSystem? SystemFor(string caller)
    {
        var system = m_achievementSystem ?? throw new NotSupportedException("Achievements are not supported on this platform!");
        if (system.Provider is not { } provider || LoginClient.Instance.IsLoggedIn(provider))
            return system;
        sm_log.Error($"{caller} Error: Not logged into provider: {provider}");
        return null;
    }
}
