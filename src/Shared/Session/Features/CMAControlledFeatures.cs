namespace MORV.Shared;

/// <summary>Features that the service can enable and disable. All of them are disabled until a poll has succeeded.</summary>
public sealed class CMAControlledFeatures
{
    public event Action<bool>? OnTowerEnabledStateChanged;
    public event Action<bool>? OnBountyBoardsEnabledStateChanged;
    public event Action<bool>? OnLootLagoonEnabledStateChanged;
    public event Action<bool>? OnTwilightHallsEnabledStateChanged;
    public event Action<bool>? OnTieredSpenderNewEnabledStateChanged;
    public event Action<bool>? OnTieredSpenderAEnabledStateChanged;
    public event Action<bool>? OnTieredSpenderBEnabledStateChanged;
    public event Action<bool>? OnTieredSpenderCEnabledStateChanged;
    [PublicAPI] public event Action<bool>? OnCombatValidationEnabledStateChanged;
    [PublicAPI] public event Action<bool>? OnRejectValidationFailuresStateChanged;
    public event Action<bool>? OnBuildAnOfferValidationEnabledStateChanged;
    public event Action<bool>? OnFactionStrongholdsEnabledStateChanged;
    public event Action<bool>? OnTournamentsEnabledChanged;

    [FeatureFlag] public bool EnableTower { get; set; }
    [FeatureFlag] public bool EnableBountyBoards { get; set; }
    [FeatureFlag] public bool EnableLootLagoon { get; set; }
    [FeatureFlag] public bool EnableTwilightHalls { get; set; }
    [FeatureFlag] public bool EnableTieredSpenderNew { get; set; }
    [FeatureFlag] public bool EnableTieredSpenderA { get; set; }
    [FeatureFlag] public bool EnableTieredSpenderB { get; set; }
    [FeatureFlag] public bool EnableTieredSpenderC { get; set; }
    [FeatureFlag] public bool EnableCombatValidation { get; set; }
    [FeatureFlag] public bool RejectValidationFailures { get; set; }
    [FeatureFlag] public bool EnableBuildAnOffer { get; set; }
    [FeatureFlag] public bool EnableFactionStrongholds { get; set; }
    [FeatureFlag] public bool EnableTournaments { get; set; }

    /// <summary>Updates all features from a response, and raises an event for each one that has changed.</summary>
    public void EnableServices(PollGroupResponseMessage? answer)
    {
        if (answer is null)
            return;

        EnableTowerService(answer.TowerEnabled);
        EnableBountyBoardsService(answer.BountyBoardsEnabled);
        EnableLootLagoonService(answer.LootLagoonEnabled);
        EnableTwilightHallsService(answer.TwilightHallsEnabled);
        EnableTieredSpenderNewService(answer.TieredSpenderNew);
        EnableTieredSpenderAService(answer.TieredSpenderA);
        EnableTieredSpenderBService(answer.TieredSpenderB);
        EnableTieredSpenderCService(answer.TieredSpenderC);
        EnableCombatValidationService(answer.CombatValidationEnabled);
        RejectValidationFailuresService(answer.RejectValidationFailures);
        EnableBuildAnOfferValidationService(answer.BuildAnOfferValidationEnabled);
        EnableFactionStrongholdsService(answer.FactionStrongholdsEnabled);
        EnableTournamentsService(answer.TournamentsEnabled);
    }

    public void EnableTowerService(bool enable) =>
        Switch(EnableTower, enable, on => EnableTower = on, OnTowerEnabledStateChanged);

    public void EnableBountyBoardsService(bool enable) =>
        Switch(EnableBountyBoards, enable, on => EnableBountyBoards = on, OnBountyBoardsEnabledStateChanged);

    public void EnableLootLagoonService(bool enable) =>
        Switch(EnableLootLagoon, enable, on => EnableLootLagoon = on, OnLootLagoonEnabledStateChanged);

    public void EnableTwilightHallsService(bool enable) =>
        Switch(EnableTwilightHalls, enable, on => EnableTwilightHalls = on, OnTwilightHallsEnabledStateChanged);

    public void EnableTieredSpenderNewService(bool enable) =>
        Switch(EnableTieredSpenderNew, enable, on => EnableTieredSpenderNew = on, OnTieredSpenderNewEnabledStateChanged);

    public void EnableTieredSpenderAService(bool enable) =>
        Switch(EnableTieredSpenderA, enable, on => EnableTieredSpenderA = on, OnTieredSpenderAEnabledStateChanged);

    public void EnableTieredSpenderBService(bool enable) =>
        Switch(EnableTieredSpenderB, enable, on => EnableTieredSpenderB = on, OnTieredSpenderBEnabledStateChanged);

    public void EnableTieredSpenderCService(bool enable) =>
        Switch(EnableTieredSpenderC, enable, on => EnableTieredSpenderC = on, OnTieredSpenderCEnabledStateChanged);

    public void EnableCombatValidationService(bool enable) =>
        Switch(EnableCombatValidation, enable, on => EnableCombatValidation = on, OnCombatValidationEnabledStateChanged);

    public void RejectValidationFailuresService(bool enable) =>
        Switch(RejectValidationFailures, enable, on => RejectValidationFailures = on, OnRejectValidationFailuresStateChanged);

    public void EnableBuildAnOfferValidationService(bool enable) =>
        Switch(EnableBuildAnOffer, enable, on => EnableBuildAnOffer = on, OnBuildAnOfferValidationEnabledStateChanged);

    public void EnableFactionStrongholdsService(bool enable) =>
        Switch(EnableFactionStrongholds, enable, on => EnableFactionStrongholds = on, OnFactionStrongholdsEnabledStateChanged);

    public void EnableTournamentsService(bool enable) =>
        Switch(EnableTournaments, enable, on => EnableTournaments = on, OnTournamentsEnabledChanged);

    private static void Switch(bool isOn, bool enable, Action<bool> store, Action<bool>? listeners)
    {
        if (isOn == enable)
            return;
        store(enable);
        GameSession.Tell(listeners, listener => listener(enable));
    }
}
