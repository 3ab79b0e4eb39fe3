namespace MORV.Shared;

/// <summary>The features that the service switches on and off. All are off until the first good answer to a poll.</summary>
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
    public event Action<bool>? OnCombatValidationEnabledStateChanged;
    public event Action<bool>? OnRejectValidationFailuresStateChanged;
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

    /// <summary>Takes the switches of an answer one by one, and announces each that changes.</summary>
    public void EnableServices(PollGroupResponseMessage? answer)
    {
        if (answer is null)
            return;

        Switch(EnableTower, answer.TowerEnabled, on => EnableTower = on, OnTowerEnabledStateChanged);
        Switch(EnableBountyBoards, answer.BountyBoardsEnabled, on => EnableBountyBoards = on, OnBountyBoardsEnabledStateChanged);
        Switch(EnableLootLagoon, answer.LootLagoonEnabled, on => EnableLootLagoon = on, OnLootLagoonEnabledStateChanged);
        Switch(EnableTwilightHalls, answer.TwilightHallsEnabled, on => EnableTwilightHalls = on, OnTwilightHallsEnabledStateChanged);
        Switch(EnableTieredSpenderNew, answer.TieredSpenderNew, on => EnableTieredSpenderNew = on,
            OnTieredSpenderNewEnabledStateChanged);
        Switch(EnableTieredSpenderA, answer.TieredSpenderA, on => EnableTieredSpenderA = on, OnTieredSpenderAEnabledStateChanged);
        Switch(EnableTieredSpenderB, answer.TieredSpenderB, on => EnableTieredSpenderB = on, OnTieredSpenderBEnabledStateChanged);
        Switch(EnableTieredSpenderC, answer.TieredSpenderC, on => EnableTieredSpenderC = on, OnTieredSpenderCEnabledStateChanged);
        Switch(EnableCombatValidation, answer.CombatValidationEnabled, on => EnableCombatValidation = on,
            OnCombatValidationEnabledStateChanged);
        Switch(RejectValidationFailures, answer.RejectValidationFailures, on => RejectValidationFailures = on,
            OnRejectValidationFailuresStateChanged);
        Switch(EnableBuildAnOffer, answer.BuildAnOfferValidationEnabled, on => EnableBuildAnOffer = on,
            OnBuildAnOfferValidationEnabledStateChanged);
        Switch(EnableFactionStrongholds, answer.FactionStrongholdsEnabled, on => EnableFactionStrongholds = on,
            OnFactionStrongholdsEnabledStateChanged);
        Switch(EnableTournaments, answer.TournamentsEnabled, on => EnableTournaments = on, OnTournamentsEnabledChanged);
    }

    private static void Switch(bool isOn, bool shallBeOn, Action<bool> store, Action<bool>? listeners)
    {
        if (isOn == shallBeOn)
            return;
        store(shallBeOn);
        GameSession.Tell(listeners, listener => listener(shallBeOn));
    }
}
