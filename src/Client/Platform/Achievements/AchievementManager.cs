namespace Platform.Achievements;

/// <summary>The way to the player's achievements. They need no login: the machine keeps them itself.</summary>
public abstract class AchievementManager : Singleton<AchievementManager>
{
    private IAchievementSystem? m_achievementSystem;

    private IAchievementSystem System =>
        m_achievementSystem ?? throw new NotSupportedException("Achievements are not supported on this platform!");

    public void LoadAchievements(Action<IReadOnlyList<IPlatformAchievement>> callback) => System.LoadAchievements(callback);

    /// <param name="progress">In percent.</param>
    public void ReportProgress(string achievementID, double progress, Action<bool>? callback) =>
        System.ReportProgress(achievementID, progress, callback);

    public void ShowAchievementsUI() => System.ShowAchievementsUI();

    protected override void OnCreateInstance() => m_achievementSystem = CreateSystem();

    protected abstract IAchievementSystem? CreateSystem();
}
