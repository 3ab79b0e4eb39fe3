namespace MORV.Client;

/// <summary>Loads the player: their state from the service, and their options and marks from the device.</summary>
public sealed partial class SaveDataManager : Singleton<SaveDataManager>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveDataManager));

    static SaveDataManager() => AppStatics.OnReset(() => OnPlayerDataLoaded = null);

    /// <summary>At the end of every full load.</summary>
    public static event Action? OnPlayerDataLoaded;

    /// <summary>Once, after the next full load.</summary>
    public event Action? OnPostLoadAll;

    /// <summary>There was a full load: the session holds a player, if perhaps not the one who has logged in since.</summary>
    public bool HasLoaded { get; private set; }

    /// <summary>The player who is logged in is loaded, and what the device keeps of them can be stored.</summary>
    public bool IsReady =>
        HasLoaded && !ShuttingDown && !PersistClient.ShuttingDown && PersistManager.HasInstance && PersistManager.Instance.IsReady;

    /// <summary>A load that fails is the player data manager's to repeat: this goes on only after one that has succeeded.</summary>
    /// <param name="onLoadComplete">If another load takes the place of this one, it is called after that.</param>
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

    /// <summary>These containers take the place of all that the session holds. Without any, nothing changes.</summary>
    public void LoadServerData(IReadOnlyCollection<object?>? saveDatas)
    {
        if (saveDatas is not { Count: > 0 })
            return;
        Session.LoadSaveDatas(saveDatas);
        MORVAchievementManager.MORVInstance?.ProcessAutoCompletedGoals();
        PlayerDataManager.Instance.UpdateAlerts(Session.AlertsSaveData);
    }

    /// <summary>One listener's fault must not keep the player's data from the others.</summary>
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
                sm_log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed after the load: {fault}");
            }
        }
    }
}
