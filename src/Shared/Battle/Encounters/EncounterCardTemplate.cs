namespace MORV.Shared;

/// <summary>The design of a battle: its waves, protection rules, backdrop, limits and rewards.</summary>
[CreateETLObjectType("encountercard")]
public class EncounterCardTemplate : CardTemplate
{
    /// <summary>The waves. Entries can be null.</summary>
    [ReorderableListField] public List<WaveData?> m_waves = [];

    /// <summary>How many of the waves are fought; 0 or less means all.</summary>
    public int m_numWavesToPull;

    /// <summary>After how many actions of highlighted enemies the player loses; -1 for no limit.</summary>
    public int m_numBossTurns = -1;

    [TemplateIDField] public List<int> m_backdropTIDs = [];
    [ReorderableListField] public List<ProtectionRule> m_playerProtectionRules = [];
    [ReorderableListField] public List<ProtectionRule> m_enemyProtectionRules = [];
    public bool m_skipCharacterSelect;
    [TemplateIDField(typeof(CombatOverrideSettings))] public int m_combatOverrideSettings;
    [TemplateIDField] public int m_overrideLoadingScreenUITID;
    public RewardsProvider? m_winRewards;
    [ReorderableListField] public List<OverrideWave> m_overrideWaves = [];

    public IReadOnlyList<WaveData?> Waves => m_waves;
    public virtual int NumWavesToPull => m_numWavesToPull;
    public int PulledWaveCount => NumWavesToPull < 1 ? m_waves.Count : NumWavesToPull;
    public int NumBossTurns => m_numBossTurns;
    public bool HasOverrideSettings => m_combatOverrideSettings != 0;

    /// <summary>Whether the enemies must be listed on the card itself.</summary>
    protected virtual bool NeedsWaves => true;

    public CombatOverrideSettings? GetOverrideSettings(GameSession session) =>
        session.Loader.LoadAsset<CombatOverrideSettings>(m_combatOverrideSettings);

    /// <summary>Returns a wave. Indexes past the end return the last one.</summary>
    public WaveData? GetWave(int index) => index < 0 || m_waves.Count == 0 ? null : m_waves[Math.Min(index, m_waves.Count - 1)];

    /// <summary>Returns the wave that screens show before the battle, which is the last one to be fought, or -1 for none.</summary>
    public virtual int GetDisplayWaveIndex(CombatPhaseInitInfo? initInfo) =>
        m_waves.Take(PulledWaveCount).ToList().FindLastIndex(wave => wave is not null);

    /// <summary>Returns the wave that represents the encounter on screens, or null if all waves are empty.</summary>
    public WaveData? GetFirstAvailableWave(GameSession session)
    {
        var replacement = m_overrideWaves.Find(
            entry => RequirementsHelper.TestRequirement(entry.m_requirementsTID, new EventParticipant(session)));
        return (replacement is null ? null : GetWave(replacement.m_waveIndex)) ?? m_waves.Find(wave => wave is not null);
    }

    public virtual CurrencyAmount? GetEntranceCost(GameSession session) => null;

    public IReadOnlyList<SKUAmount> GetCombatWinRewardSKUs(EventParticipant participant) => m_winRewards?.GetRewards(participant) ?? [];

    public List<ProtectionRule> GetProtectionRules(CombatTeamID team) =>
        team == CombatTeamID.Player ? m_playerProtectionRules : m_enemyProtectionRules;

    public ProtectionRule? GetProtectionRule(CombatTeamID team, int position)
    {
        foreach (var rule in GetProtectionRules(team))
        {
            if (rule.m_positionIndex == position)
                return rule;
        }
        return null;
    }

    public bool IsFrontline(CombatTeamID team, int position) => GetProtectionRule(team, position) is null;

    /// <summary>Returns (-1, -1) for a side without a back line.</summary>
    public (int First, int Last) GetBacklineRanges(CombatTeamID team) => GetProtectionRules(team) is { Count: > 0 } rules
        ? (rules.Min(rule => rule.m_positionIndex), rules.Max(rule => rule.m_positionIndex))
        : (-1, -1);

    public bool IsHighlightedInUI(int waveIndex, CombatantInstance fighter) =>
        GetWave(waveIndex)?.Combatants.ElementAtOrDefault(fighter.PositionIndex) is { m_highLightInUI: true } slot
        && slot.m_combatantTID == fighter.CombatantTID;

    /// <summary>Picks a backdrop with the session's random generator. A battle's own must not be used for visuals.</summary>
    public int SelectRandomBackdrop(GameSession session) =>
        m_backdropTIDs.Count == 0 ? session.CombatSettings.m_defaultBackdropTID : m_backdropTIDs[session.RNG.Next(m_backdropTIDs.Count)];

    public CombatTeamSequence CreateCombatTeamSequence(
        GameSession session, SerializedProgressionState? defaultProgression, int forWave = -1, IInitialHealthEvaluator? evaluator = null,
        Dictionary<int, List<AddedStatsData>>? addedStats = null) =>
        GetOverrideSettings(session) is { OverrideEncounterCardWaves: true } designed
            ? new SimpleCombatTeamSequence(designed.m_enemyCombatantsList.ToTeam<CombatTeam>(session))
            : new EncounterCombatTeamSequence(
                this, defaultProgression, forWave, evaluator ?? new DefaultInitialHealthEvaluator(), addedStats);

    public override BoardAction CreateAction(EventParticipant participant) => new SetPendingUIAction(TID);

    public override void Check(ContentReport report)
    {
        base.Check(report);
        var enemiesAreStaged = report.Templates.Find<CombatOverrideSettings>(m_combatOverrideSettings) is { OverrideEncounterCardWaves: true };
        if (NeedsWaves && !enemiesAreStaged && !m_waves.Exists(wave => wave?.Combatants.Any(slot => slot is { m_combatantTID: not 0 }) == true))
            report.Error(this, nameof(m_waves), "an encounter needs at least one wave with a combatant");
        if (m_waves.Exists(wave => wave?.Combatants.Count > WaveData.MAX_POSITIONS))
            report.Error(this, nameof(m_waves), $"a wave has at most {WaveData.MAX_POSITIONS} positions");
    }
}

/// <summary>A position that normal attacks can't reach while there is a fighter at one of the protecting positions.</summary>
public sealed class ProtectionRule : AutoPropertyBase
{
    public int m_positionIndex;
    public List<int> m_protectingPositions = [];
}

/// <summary>A wave that represents the encounter while its requirements are met.</summary>
public sealed class OverrideWave : AutoPropertyBase
{
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;
    public int m_waveIndex;
}
