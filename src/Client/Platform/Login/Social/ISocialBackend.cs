namespace Platform.Login;

/// <summary>A platform with accounts. Achievements and leaderboards throw by default, because no platform of this game has them.</summary>
public interface ISocialBackend
{
    ISocialLocalUser LocalUser { get; }

    void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback);

    /// <param name="callback">
    /// Receives false only if there was an error. If the player cancels, it receives true, but the user isn't authenticated.
    /// </param>
    void Authenticate(ISocialLocalUser user, Action<bool>? callback = null);

    [PublicAPI]
    void Authenticate(ISocialLocalUser user, Action<bool, string> callback) => Authenticate(user, success => callback(success, ""));

    [PublicAPI]
    void LoadFriends(ISocialLocalUser user, Action<bool>? callback) => user.LoadFriends(callback);

    void Logoff();

    void ReportProgress(string achievementID, double progress, Action<bool>? callback) => throw new NotSupportedException();

    void LoadAchievementDescriptions(Action<object[]> callback) => throw new NotSupportedException();

    void LoadAchievements(Action<object[]> callback) => throw new NotSupportedException();

    object CreateAchievement() => throw new NotSupportedException();

    void ShowAchievementsUI() => throw new NotSupportedException();

    [PublicAPI]
    void ReportScore(long score, string boardID, Action<bool>? callback) => throw new NotSupportedException();

    [PublicAPI]
    void LoadScores(string boardID, Action<object[]> callback) => throw new NotSupportedException();

    [PublicAPI]
    void LoadScores(ILeaderboard board, Action<bool>? callback) => throw new NotSupportedException();

    [PublicAPI]
    ILeaderboard CreateLeaderboard() => throw new NotSupportedException();

    [PublicAPI]
    void ShowLeaderboardUI() => throw new NotSupportedException();

    [PublicAPI]
    bool GetLoading(ILeaderboard board) => throw new NotSupportedException();
}

public interface ILeaderboard
{
    bool IsLoading { get; }
}

/// <summary>The platform that contains all others, and finds their players.</summary>
public interface IActiveSocial : ISocialBackend
{
    ISocialBackend? GetInternalPlatform(AuthenProvider provider);

    void LoadUsersByAccountID(AuthenProvider provider, IReadOnlyList<string> accountIDs, Action<ISocialProfile[]?>? callback);

    void LoadUsersByHandleID(IReadOnlyList<string> handleIDs, Action<ISocialProfile[]?>? callback);

    [PublicAPI]
    void LoadUsersByHandleName(IReadOnlyList<string> names, Action<ISocialProfile[]?>? callback);

    void LoadUsersByPlayerHandle(IReadOnlyList<PlayerHandle> handles, Action<ISocialProfile[]?>? callback);
}
