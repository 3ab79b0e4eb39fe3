namespace MORV.Shared;

/// <summary>How the answers of the service reach the session: the one road that game, service and tests share.</summary>
public sealed partial class GameSession
{
    public event Action<AlertsModifications>? OnAlertsUpdated;

    /// <summary>Only goals, activities and the guild haven't heard of the answer yet: the moment to collect its rewards.</summary>
    public event Action<InventoryModifyingResponseMessage>? OnAnswerApplied;

    /// <summary>Applies an answer, area by area. A listener sees the earlier areas changed and the later ones not yet.</summary>
    /// <param name="endPoint">The call that was answered: the source of currency changes that name none.</param>
    /// <param name="queueCurrencyTravel">Gains fly to their counters before they show there.</param>
    /// <param name="updateExchange">False when the caller has changed the balances itself.</param>
    /// <param name="csrForceUserDataUpdate">Announce the user data even when the answer leaves it alone.</param>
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

    /// <summary>What the first answer brings besides the containers; <see cref="LoadSaveDatas"/> follows.</summary>
    public void ApplyInitPlayerDataResponse(InitPlayerDataResponseMessage? response, string endPoint)
    {
        if (response is not { Status: PlayerDataResponseStatus.None })
            return;

        // No balance of an earlier account may stay.
        Exchange.Clear();
        UpdateCurrencies(response.DefaultCurrencies, queueCurrencyTravel: false, updateExchange: true, endPoint);
        PvPServiceEnabled = response.PvPEnabled;
    }

    /// <summary>The full load: these containers take the place of all that the session holds. Without any, nothing changes.</summary>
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
        InitializeActivities();
        DungeonsUpdated();
        PvPUpdated();
        StoreDataUpdated();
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
