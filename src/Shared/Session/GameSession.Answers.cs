namespace MORV.Shared;

/// <summary>Applies the responses of the service to the session. Game, service and tests all use these methods.</summary>
public sealed partial class GameSession
{
    public event Action<AlertsModifications>? OnAlertsUpdated;

    /// <summary>
    /// Raised when everything except goals, activities and the guild has been updated. This is the time to collect the rewards in the
    /// response.
    /// </summary>
    public event Action<InventoryModifyingResponseMessage>? OnAnswerApplied;

    /// <summary>Applies a response, one area after another. Event listeners see the changes to earlier areas, but not to later ones.</summary>
    /// <param name="endPoint">The name of the call. Currency changes without a source of their own use it as their source.</param>
    /// <param name="queueCurrencyTravel">Whether currency gains are only added to the displayed balance after an animation.</param>
    /// <param name="updateExchange">False if the caller has already changed the balances itself.</param>
    /// <param name="csrForceUserDataUpdate">Whether to raise the event for user data even if nothing has changed.</param>
    public void Apply(InventoryModifyingResponseMessage? answer, string endPoint, bool queueCurrencyTravel = false,
        bool updateExchange = true, bool csrForceUserDataUpdate = false)
    {
        answer ??= new InventoryModifyingResponseMessage();
        UpdateCurrencies(answer.CurrencyMods, queueCurrencyTravel, updateExchange, endPoint);
        if (queueCurrencyTravel)
            QueueTravelOfItems(answer.ItemsMods);
        UpdateUserData(answer.UserDataMods, csrForceUserDataUpdate);
        UpdateSubscriptions(answer.Subscriptions);
        UpdateAlerts(answer.AlertMods);
        UpdateTeams(answer.TeamMods);
        UpdateCombatants(answer.CombatantMods);
        UpdateItems(answer.ItemsMods);
        UpdateStorage(answer.StorageMods);
        UpdateDungeons(answer.DungeonMods);
        UpdatePvP(answer.PvPMods);
        UpdateStoreData(answer.StoreData);
        UpdateAdData(answer.AdsSaveData);
        UpdateDailyRewardData(answer.DailyRewardData);
        UpdateSummoning(answer.SummoningSaveData);
        Raise(OnAnswerApplied, answer);
        UpdateGoals(answer.GoalMods);
        UpdateActivities(answer.ActivityMods);
        UpdateGuild(answer.GuildMods);
    }

    /// <summary>Applies everything in the first response except the containers. <see cref="LoadSaveDatas"/> has to be called afterwards.</summary>
    public void ApplyInitPlayerDataResponse(InitPlayerDataResponseMessage? response, string endPoint)
    {
        if (response is not { Status: PlayerDataResponseStatus.None })
            return;

        // Remove all balances of a previous account.
        Exchange.Clear();
        UpdateCurrencies(response.DefaultCurrencies, queueCurrencyTravel: false, updateExchange: true, endPoint);
        PvPServiceEnabled = response.PvPEnabled;
    }

    /// <summary>Replaces all containers of the session. Does nothing if there are none.</summary>
    public void LoadSaveDatas(IReadOnlyCollection<object?>? saveDatas)
    {
        if (saveDatas is not { Count: > 0 })
            return;

        ClearSaveData();
        foreach (var data in saveDatas.OfType<VersionedSaveData>())
            AddSaveData(data);

        InitializeCurrenciesFromStorage();
        UpdatePowerCache();
        CardsUpdated();
        ItemCacheUpdated();
        Raise(OnAlertsUpdated, AlertsSaveData.ToModifications());
        CombatantCacheUpdated();
        InitGoalSystem();
        DungeonsUpdated();
        PvPUpdated();
        InitializeActivities();
    }

    public void UpdateAlerts(AlertsModifications? mods)
    {
        if (mods is null)
            return;
        AlertsSaveData.UpdateAlerts(mods);
        Raise(OnAlertsUpdated, mods);
    }

    public void UpdateSubscriptions(SubscriptionSaveDataContainer? container) => Subscriptions = container ?? Subscriptions;
}
