namespace Platform.Achievements;

/// <summary>An achievement that was read from the <see cref="AchievementRepository"/>.</summary>
public sealed class GPAchievement : IPlatformAchievement
{
    private string m_id = "";
    private State m_state = State.Revealed;
    private int m_currentSteps, m_totalSteps;

    public enum State { Unlocked, Revealed, Hidden }

    public string AchievementID { get => m_id; set => m_id = value; }

    public bool IsHidden => m_state == State.Hidden;

    public bool Completed => m_state == State.Unlocked;

    public AchievementType Type { get; private init; }

    public string Title { get; private init; } = "";

    public string Description { get; private init; } = "";

    public int Points { get; private init; }

    public Texture? Image { get; private set; }

    public DateTime LastReportedDate { get; private init; }

    public double PercentCompleted
    {
        get => Type == AchievementType.Standard ? Completed ? 100 : 0 : m_totalSteps > 0 ? (double)m_currentSteps / m_totalSteps * 100 : 0;
        set
        {
            var percent = Math.Clamp(value, 0, 100);
            if (Type == AchievementType.Incremental)
                m_currentSteps = (int)Math.Round(percent / 100 * m_totalSteps, MidpointRounding.ToEven);
            else if (percent > 0)
                m_state = State.Unlocked;
        }
    }

    /// <summary>The picture is loaded afterwards.</summary>
    public static GPAchievement? CreateFromAndroid(AchievementEntry? entry, GPAchievementSystem system)
    {
        if (entry is null)
            return null;
        var achievement = new GPAchievement
        {
            m_id = entry.ID,
            m_state = (State)entry.State,
            LastReportedDate = TimeHelpers.EPOCH_START.AddMilliseconds(entry.LastUpdated),
            Type = (AchievementType)entry.Type,
            Description = entry.Description,
            Title = entry.Name,
            Points = (int)Math.Clamp(entry.XP, 0, int.MaxValue),
        };
        if (achievement.Type == AchievementType.Incremental)
        {
            achievement.m_currentSteps = entry.CurrentSteps;
            achievement.m_totalSteps = entry.TotalSteps;
        }
        system.LoadAchievementImage(achievement, image => achievement.Image = image);
        return achievement;
    }

    public void ReportProgress(Action<bool>? callback) => AchievementManager.Instance.ReportProgress(m_id, PercentCompleted, callback);
}
