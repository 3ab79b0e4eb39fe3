namespace MORV.Client;

/// <summary>Loads the player: their state from the service, and their options and marks from the device.</summary>
public sealed partial class SaveDataManager : Singleton<SaveDataManager>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveDataManager));

    static SaveDataManager() => AppStatics.OnReset(() => OnPlayerDataLoaded = null);

    /// <summary>Raised at the end of every full load.</summary>
    public static event Action? OnPlayerDataLoaded;

    /// <summary>Raised once, after the next full load.</summary>
    public event Action? OnPostLoadAll;

    /// <summary>Whether there has been a full load. The session then holds a player, but perhaps not the one who has logged in since.</summary>
    public bool HasLoaded { get; private set; }

    /// <summary>Whether the logged-in player is loaded, and their data can be saved on the device.</summary>
    public bool IsReady =>
        HasLoaded && !ShuttingDown && !PersistClient.ShuttingDown && PersistManager.HasInstance && PersistManager.Instance.IsReady;

    /// <summary>
    /// Loads everything. A failed load is repeated by the <see cref="PlayerDataManager"/>, so this only goes on after a successful one.
    /// </summary>
    /// <param name="onLoadComplete">If another load replaces this one, it's called after that.</param>
    public void LoadAll(Action? onLoadComplete = null)
    {
        OnPostLoadAll += onLoadComplete;
        PlayerDataManager.Instance.InitPlayerData(answer =>
        {
            LoadServerData(answer.SaveDatas);
            LoadLocalData();
            HasLoaded = true;

            var once = OnPostLoadAll;
            OnPostLoadAll = null;
            Tell(once);
            ApplyPendingUnlockCodes();
            Tell(OnPlayerDataLoaded);
        });
    }

    /// <summary>Replaces everything that the session holds with these containers. Without any, nothing changes.</summary>
    public void LoadServerData(IReadOnlyCollection<object?>? saveDatas)
    {
        if (saveDatas is not { Count: > 0 })
            return;
        Session.LoadSaveDatas(saveDatas);
        MORVAchievementManager.MORVInstance?.ProcessAutoCompletedGoals();
        PlayerDataManager.Instance.UpdateAlerts(Session.AlertsSaveData);
    }

    /// <summary>Calls the listeners one by one, so that an exception in one doesn't stop the others from getting the player's data.</summary>
    private static void Tell(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception fault)
            {
                sm_log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed as a listener after the load", fault);
            }
        }
    }
}
