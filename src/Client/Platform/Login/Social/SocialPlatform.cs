namespace Platform.Login;

/// <summary>Base class for the game's own platforms, which wrap those of the providers.</summary>
public abstract class SocialPlatform : ISocialBackend
{
    public abstract ISocialLocalUser LocalUser { get; }

    public abstract void Authenticate(ISocialLocalUser user, Action<bool>? callback = null);

    public abstract void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback);

    public abstract void Logoff();

    public virtual object CreateAchievement() => throw new NotSupportedException();

    public virtual void LoadAchievementDescriptions(Action<object[]> callback) => throw new NotSupportedException();

    public virtual void LoadAchievements(Action<object[]> callback) => throw new NotSupportedException();

    public virtual void ReportProgress(string achievementID, double progress, Action<bool>? callback) => throw new NotSupportedException();

    public virtual void ShowAchievementsUI() => throw new NotSupportedException();

    public bool GetLoading(ILeaderboard board) => board.IsLoading;
}
