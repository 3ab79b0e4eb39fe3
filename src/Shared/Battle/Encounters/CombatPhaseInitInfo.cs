namespace MORV.Shared;

/// <summary>
/// One battle before it starts: which encounter, which teams, for which game mode. Each mode has its builder beside its rules.
/// </summary>
public sealed partial class CombatPhaseInitInfo : EventData
{
    /// <summary>An augment that a side begins with; unless it is consumed, it is given again with every enemy wave.</summary>
    public sealed record InitialAugmentData(int AugmentTID, int AugmentDuration, CombatTeamID Team, bool ConsumeOnApplication);

    private readonly List<InitialAugmentData> m_initialAugmentData = [];

    /// <summary>In the hub, the player gave up entering it.</summary>
    public event Action? OnCombatCancelled;

    /// <summary>The team was changed and saved, without a fight.</summary>
    public event Action? OnTeamEdited;

    public EncounterCardTemplate? EncounterCard { get; set; }
    public CombatTeam? PlayerTeam { get; set; }
    public CombatTeamSequence? EnemyTeam { get; set; }
    public EncounterOwner? Owner { get; set; }

    public int WaveBackdropTID { get; set; }
    public int WaveBackdropRenderStateTID { get; set; }

    /// <summary>The level and rank at which all heroes fight, in modes that fix them.</summary>
    public SerializedProgressionState? PlayerOverrideProgression { get; set; }

    /// <summary>Heroes come with the wounds of the last battle and keep those of this one.</summary>
    public bool HealthPersistsAcrossCombats { get; set; }

    public IReadOnlyList<InitialAugmentData> InitialAugmentCombatData => m_initialAugmentData;

    /// <summary>The choices that a replay follows; null in a battle that is fought for the first time.</summary>
    public List<CombatActionRecord>? ActionRecords { get; set; }

    /// <summary>The battle tells the log all that it does.</summary>
    public bool Verbose { get; set; }

    public bool IsPractice { get; set; }

    /// <summary>How many teams the player sends in, one after the other.</summary>
    public int TeamCount { get; set; } = 1;

    // For a dungeon.
    public DungeonTemplate? Dungeon { get; set; }
    public int DungeonDifficultyIndex { get; set; } = -1;

    // Against another player: the powers that the service expects; -1: none.
    public int ExpectedPlayerPower { get; set; } = -1;
    public int ExpectedOpponentPower { get; set; } = -1;

    // For a tournament: its host with their rules, and which team of the attack or the defence is edited.
    public int HostTID { get; set; } = 1;
    public IReadOnlyList<TournamentHostTemplate.HostRuneData>? HostRunes { get; set; }
    public int TeamFocus { get; set; }
    public bool IsAttack { get; set; } = true;

    // For choosing the team.
    public int RecommendedHeroesTID { get; set; }
    public List<int>? AllowedHeroDescriptorTIDs { get; set; }

    /// <summary>A console's or designer's battle: every skill is offered, and the fighter named below takes every turn.</summary>
    public bool CSRCombat { get; set; }

    public CombatTeamID CSRControlCombatantTeam { get; set; } = CombatTeamID.Invalid;
    public int CSRControlCombatantPosition { get; set; } = -1;

    // What the console was asked for. No rule reads these.
    public int CSROverrideStateIndex { get; set; } = -1;
    public CombatOverrideSettings? PlayerTeamOverrideSettings { get; set; }

    /// <summary>Only the party, for the screen on which it is chosen.</summary>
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

    public static CombatPhaseInitInfo CreateTestInitInfo(GameSession session, EncounterCardTemplate card, CombatTeam playerTeam)
    {
        var initInfo = ForTheConsole(card.SelectRandomBackdrop(session));
        initInfo.Init(session, card, playerTeam, null);
        return initInfo;
    }

    public static CombatPhaseInitInfo CreateCSRInitInfo(
        GameSession session, EncounterCardTemplate card, int backdropTID, int renderStateTID, IReadOnlyList<int>? playerTIDs,
        int controlPosition, CombatTeamID controlTeam, IReadOnlyList<int> enemyTIDs, int overrideStateIndex = -1)
    {
        var initInfo = ForTheConsole(backdropTID);
        initInfo.EncounterCard = card;
        initInfo.PlayerTeam = playerTIDs is { Count: > 0 }
            ? new CombatTeam(playerTIDs, minimumRank: true)
            : DesignedTeam(session, card.GetOverrideSettings(session));
        initInfo.EnemyTeam = new SimpleCombatTeamSequence(new PvEDefenseTeam(enemyTIDs));
        initInfo.WaveBackdropRenderStateTID = renderStateTID;
        initInfo.CSRControlCombatantPosition = controlPosition;
        initInfo.CSRControlCombatantTeam = controlTeam;
        initInfo.CSROverrideStateIndex = overrideStateIndex;
        return initInfo;
    }

    /// <summary>These heroes against the card's waves, unless a designer has staged the player's side.</summary>
    /// <param name="forWave">Only this wave is fought; -1: all.</param>
    public void Init(
        GameSession session, EncounterCardTemplate card, IReadOnlyList<string>? inventoryIDs,
        SerializedProgressionState? defaultProgression,
        IInitialHealthEvaluator? evaluator = null, int forWave = -1, Dictionary<int, List<AddedStatsData>>? addedStats = null,
        CombatOverrideSettings? playerTeamOverride = null)
    {
        var team = DesignedTeam(session, playerTeamOverride ?? card.GetOverrideSettings(session))
            ?? LocalPlayerTeam.Create(session, inventoryIDs);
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

    /// <summary>Only a team, for a screen that edits one.</summary>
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

    public void RemoveDeadCombatants() => PlayerTeam?.RemoveDeadCombatants();

    public bool HasValidTeam() => Owner?.HasValidTeam(this) ?? false;

    public void NotifyCancelled() => OnCombatCancelled?.Invoke();

    public void OnTeamEditSaved() => OnTeamEdited?.Invoke();

    private static CombatPhaseInitInfo ForTheConsole(int backdropTID) =>
        new() { Owner = DebugEncounterOwner.Instance, CSRCombat = true, WaveBackdropTID = backdropTID };

    private static CombatTeam? DesignedTeam(GameSession session, CombatOverrideSettings? settings) =>
        settings is { PlayerCombatants.Count: > 0 } ? settings.m_playerCombatantsList.ToTeam<CombatTeam>(session) : null;
}
