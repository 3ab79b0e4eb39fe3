namespace Platform.Achievements;

/// <summary>
/// Connects the game with the <see cref="AchievementRepository"/>. Its answers arrive on other threads, so they are queued, and one is
/// handled in each frame.
/// </summary>
public sealed class GPAchievementSystem : IAchievementSystem, IAchievementListener
{
    private readonly AchievementRepository m_achievementsNativeInterface;
    private readonly Dictionary<string, Action<Texture?>> m_imageRequests = [];
    private readonly Dictionary<string, Action<bool>> m_reportProgressRequests = [];
    private readonly CallbackQueue m_callbackQueue = new(nameof(GPAchievementSystem));

    internal GPAchievementSystem(AchievementRepository repository)
    {
        m_achievementsNativeInterface = repository;
        repository.Setup(this);
    }

    /// <summary>The callbacks that wait for the list; null if there are none.</summary>
    private event Action<IReadOnlyList<IPlatformAchievement>>? OnAchievementsReady;

    public AuthenProvider? Provider => null;

    /// <summary>Calls made during the same load share its result.</summary>
    public void LoadAchievements(Action<IReadOnlyList<IPlatformAchievement>> callback)
    {
        StartLoadingAchievements();
        OnAchievementsReady += callback;
    }

    /// <param name="callback">Receives null if there is no picture.</param>
    public void LoadAchievementImage(IPlatformAchievement? achievement, Action<Texture?> callback)
    {
        if (achievement is not { AchievementID: { Length: > 0 } id, IsHidden: false })
        {
            callback(null);
            return;
        }
        // This may run on one of the repository's threads, but the pending requests belong to the game's thread.
        m_callbackQueue.Enqueue(() =>
        {
            if (m_imageRequests.TryGetValue(id, out var waiting))
            {
                m_imageRequests[id] = waiting + callback;
                return;
            }
            m_imageRequests[id] = callback;
            m_achievementsNativeInterface.LoadAchievementImage(id, achievement.Completed);
        });
    }

    public void ReportProgress(string achievementID, double progress, Action<bool>? callback)
    {
        var requestID = $"{Guid.NewGuid()}";
        if (callback is not null)
            m_reportProgressRequests[requestID] = callback;
        m_achievementsNativeInterface.UpdateAchievement(achievementID, requestID, Math.Clamp(progress, 0, 100));
    }

    public void ShowAchievementsUI() => m_achievementsNativeInterface.ShowAchievementsUI();

    public void OnAchievementsLoaded(IReadOnlyList<AchievementEntry>? achievements, bool success)
    {
        List<IPlatformAchievement> list = [];
        foreach (var entry in success ? achievements ?? [] : [])
        {
            if (GPAchievement.CreateFromAndroid(entry, this) is { } achievement)
                list.Add(achievement);
        }
        m_callbackQueue.Enqueue(() =>
        {
            var waiting = OnAchievementsReady;
            OnAchievementsReady = null;
            waiting?.Invoke(list);
        });
    }

    public void OnImageLoaded(ImageData? image, string achievementID, bool success) => m_callbackQueue.Enqueue(() =>
    {
        if (m_imageRequests.Remove(achievementID, out var waiting))
            waiting(success ? image?.ToTexture2D() : null);
    });

    public void OnAchievementUpdated(string requestID, bool success) => m_callbackQueue.Enqueue(() =>
    {
        if (m_reportProgressRequests.Remove(requestID, out var waiting))
            waiting(success);
    });

    public void StartLoadingAchievements()
    {
        if (OnAchievementsReady is null)
            m_achievementsNativeInterface.LoadAchievements();
    }
}
