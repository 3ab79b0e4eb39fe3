namespace MORV.Shared;

/// <summary>
/// Everything needed to start a battle: the encounter, the teams and the game mode. Each mode creates it in a part of this class beside the
/// mode's own rules.
/// </summary>
public sealed partial class CombatPhaseInitInfo : EventData
{
    /// <summary>An augment with which a side starts. Unless it is consumed, it is applied again with every enemy wave.</summary>
    public sealed record InitialAugmentData(int AugmentTID, int AugmentDuration, CombatTeamID Team, bool ConsumeOnApplication);

    private readonly List<InitialAugmentData> m_initialAugmentData = [];

    /// <summary>Raised in the hub if the player decides not to start the battle.</summary>
    public event Action? OnCombatCancelled;

    /// <summary>Raised when the team was changed and saved, without starting a battle.</summary>
    public event Action? OnTeamEdited;

    public EncounterCardTemplate? EncounterCard { get; set; }
    public CombatTeam? PlayerTeam { get; set; }
    public CombatTeamSequence? EnemyTeam { get; set; }
    public EncounterOwner? Owner { get; set; }

    public int WaveBackdropTID { get; set; }
    public int WaveBackdropRenderStateTID { get; set; }

    /// <summary>The level and rank at which all heroes fight; null if the mode doesn't set them.</summary>
    public SerializedProgressionState? PlayerOverrideProgression { get; set; }

    /// <summary>Whether heroes start with the health they had after the previous battle, and keep what is left after this one.</summary>
    public bool HealthPersistsAcrossCombats { get; set; }

    public IReadOnlyList<InitialAugmentData> InitialAugmentCombatData => m_initialAugmentData;

    /// <summary>The choices that a replay follows; null if this isn't a replay.</summary>
    public List<CombatActionRecord>? ActionRecords { get; set; }

    /// <summary>Whether the battle logs everything it does.</summary>
    public bool Verbose { get; set; }

    public bool IsPractice { get; set; }

    /// <summary>How many teams the player uses, one after the other.</summary>
    public int TeamCount { get; set; } = 1;

    // For dungeons.
    public DungeonTemplate? Dungeon { get; set; }
    public int DungeonDifficultyIndex { get; set; } = -1;

    // For battles against other players: the powers that the service expects, or -1 for none.
    public int ExpectedPlayerPower { get; set; } = -1;
    public int ExpectedOpponentPower { get; set; } = -1;

    // For tournaments: the host, the host's rules, and which of the attack or defence teams is being edited.
    public int HostTID { get; set; } = 1;
    public IReadOnlyList<TournamentHostTemplate.HostRuneData>? HostRunes { get; set; }
    public int TeamFocus { get; set; }
    public bool IsAttack { get; set; } = true;

    // For the screen on which the team is chosen.
    public int RecommendedHeroesTID { get; set; }
    public List<int>? AllowedHeroDescriptorTIDs { get; set; }

    /// <summary>Whether a developer or designer has set up the battle. Locked skills are available, and the fighter below takes every turn.</summary>
    public bool CSRCombat { get; set; }

    public CombatTeamID CSRControlCombatantTeam { get; set; } = CombatTeamID.Invalid;
    public int CSRControlCombatantPosition { get; set; } = -1;

    // What was requested in the console. No rule uses these.
    public int CSROverrideStateIndex { get; set; } = -1;
    public CombatOverrideSettings? PlayerTeamOverrideSettings { get; set; }

    /// <summary>Contains only the team, for the screen on which it is chosen.</summary>
    public static CombatPhaseInitInfo CreateTowerFightInitInfo(GameSession session, IReadOnlyList<string> inventoryIDs)
    {
        var initInfo = new CombatPhaseInitInfo();
        initInfo.InitNonCombat(session, inventoryIDs);
        return initInfo;
    }

    public static CombatPhaseInitInfo CreateTestInitInfo(
        GameSession session, EncounterCardTemplate card, CombatOverrideSettings? overrideSettings, IReadOnlyList<string>? inventoryIDs)
    {
        var initInfo = ForTheConsole(card.SelectRandomBackdrop(session));
        initInfo.Init(session, card, inventoryIDs, null, playerTeamOverride: overrideSettings);
        return initInfo;
    }

    [PublicAPI]
    public static CombatPhaseInitInfo CreateTestInitInfo(GameSession session, EncounterCardTemplate card, CombatTeam playerTeam)
    {
        var initInfo = ForTheConsole(card.SelectRandomBackdrop(session));
        initInfo.Init(session, card, playerTeam, null);
        return initInfo;
    }

    [PublicAPI]
    public static CombatPhaseInitInfo CreateCSRInitInfo(
        GameSession session, EncounterCardTemplate card, int backdropTID, int renderStateTID, IReadOnlyList<int>? playerTIDs,
        int controlPosition, CombatTeamID controlTeam, IReadOnlyList<int> enemyTIDs, int overrideStateIndex = -1)
    {
        var initInfo = ForTheConsole(backdropTID);
        initInfo.EncounterCard = card;
        initInfo.PlayerTeam = playerTIDs is { Count: > 0 }
            ? new CombatTeam(playerTIDs, minimumRank: true)
            : card.GetOverrideSettings(session)?.CreatePlayerTeam(session);
        initInfo.EnemyTeam = new SimpleCombatTeamSequence(new PvEDefenseTeam(enemyTIDs));
        initInfo.WaveBackdropRenderStateTID = renderStateTID;
        initInfo.CSRControlCombatantPosition = controlPosition;
        initInfo.CSRControlCombatantTeam = controlTeam;
        initInfo.CSROverrideStateIndex = overrideStateIndex;
        return initInfo;
    }

    /// <summary>Sets up these heroes against the card's waves. A team that a designer has defined replaces the heroes.</summary>
    /// <param name="forWave">The only wave to fight, or -1 for all.</param>
    public void Init(
        GameSession session, EncounterCardTemplate card, IReadOnlyList<string>? inventoryIDs,
        SerializedProgressionState? defaultProgression,
        IInitialHealthEvaluator? evaluator = null, int forWave = -1, Dictionary<int, List<AddedStatsData>>? addedStats = null,
        CombatOverrideSettings? playerTeamOverride = null)
    {
        var designed = playerTeamOverride ?? card.GetOverrideSettings(session);
        var team = designed?.CreatePlayerTeam(session) ?? LocalPlayerTeam.Create(session, inventoryIDs);
        Init(session, card, team, defaultProgression, evaluator, forWave, addedStats);
    }

    public void Init(
        GameSession session, EncounterCardTemplate card, CombatTeam? playerTeam, SerializedProgressionState? defaultProgression,
        IInitialHealthEvaluator? evaluator = null, int forWave = -1, Dictionary<int, List<AddedStatsData>>? addedStats = null)
    {
        EncounterCard = card;
        RecommendedHeroesTID = card.GetWave(forWave >= 0 ? forWave : card.GetDisplayWaveIndex(this))?.m_recommendedHeroesSetTID ?? 0;
        PlayerTeam = playerTeam;
        playerTeam?.InitInfo = this;
        EnemyTeam = card.CreateCombatTeamSequence(session, defaultProgression, forWave, evaluator, addedStats);
    }

    /// <summary>Sets only the team, for a screen that edits it.</summary>
    public void InitNonCombat(GameSession session, IReadOnlyList<string> inventoryIDs) =>
        PlayerTeam = new LocalPlayerTeam(session, inventoryIDs);

    public void AddInitialAugment(int augmentTID, int duration, CombatTeamID team, bool consumeOnApplication) =>
        m_initialAugmentData.Add(new InitialAugmentData(augmentTID, duration, team, consumeOnApplication));

    public void AddInitialAugment(EncounterModifierSaveData? modifier, bool consumeOnApplication)
    {
        if (modifier is { AugmentTID: not 0 })
            AddInitialAugment(modifier.AugmentTID, modifier.TurnCount, modifier.TeamID, consumeOnApplication);
    }

    public void RemoveInitialAugment(InitialAugmentData entry) => m_initialAugmentData.Remove(entry);

    [PublicAPI]
    public void RemoveDeadCombatants() => PlayerTeam?.RemoveDeadCombatants();

    public bool HasValidTeam() => Owner?.HasValidTeam(this) ?? false;

    public void NotifyCancelled() => OnCombatCancelled?.Invoke();

    public void OnTeamEditSaved() => OnTeamEdited?.Invoke();

    private static CombatPhaseInitInfo ForTheConsole(int backdropTID) =>
        new() { Owner = DebugEncounterOwner.Instance, CSRCombat = true, WaveBackdropTID = backdropTID };
}
