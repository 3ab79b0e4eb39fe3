namespace MORV.Shared;

/// <summary>The waves of an encounter card. Their teams are created when they are needed.</summary>
/// <param name="forWave">The only wave to fight, or -1 for all waves that the card uses.</param>
public sealed class EncounterCombatTeamSequence(
    EncounterCardTemplate card, SerializedProgressionState? defaultProgression, int forWave, IInitialHealthEvaluator evaluator,
    Dictionary<int, List<AddedStatsData>>? addedStats) : CombatTeamSequence
{
    private readonly Dictionary<int, CombatTeam> m_made = [];

    public override int TeamCount => forWave >= 0 ? 1 : card.PulledWaveCount;

    public override bool HasFighters(GameSession session, int index) =>
        GetWave(index) is { } wave
        && wave.Combatants.Index().Any(slot => session.Loader.LoadAsset<CombatantTemplate>(slot.Item?.m_combatantTID ?? 0) is { } enemy
            && evaluator.GetInitialHealth(wave, enemy.TID, slot.Index, session) != 0);

    public override CombatTeam? GetCombatTeam(
        GameSession session, CombatPhaseInitInfo? initInfo, int index, RNGContainer? rng, bool includeDead)
    {
        if (GetWave(index) is not { } wave)
            return null;
        // Some enemies have random dice. Before the battle the seed is fixed, so that every screen shows the same team with the same power.
        if (rng is not null || !m_made.TryGetValue(index, out var team))
            m_made[index] = team = MakeTeam(session, initInfo, wave, rng ?? new RNGContainer(card.TID + index));
        if (includeDead)
            return team;

        var living = team.Copy();
        living.RemoveDeadCombatants();
        return living;
    }

    public override IReadOnlyList<CombatantSaveData?>? GetCombatantSaveDataForTeamIndex(int index) =>
        m_made.GetValueOrDefault(index)?.Combatants;

    public override int GetCardWaveIndex(int index) => forWave >= 0 ? forWave : index;

    public override void SetInitialHealth(int position, float fraction, GameSession session) =>
        evaluator.SetInitialHealth(position, fraction, session);

    private WaveData? GetWave(int index) => index < 0 || index >= TeamCount ? null : card.GetWave(GetCardWaveIndex(index));

    private CombatTeam MakeTeam(GameSession session, CombatPhaseInitInfo? initInfo, WaveData wave, RNGContainer rng)
    {
        var participant =
            initInfo is null ? new EventParticipant(session) : CombatHelpers.CreateCombatantCreateParticipant(session, initInfo);
        var progress = new ProgressionSaveData(defaultProgression, wave.GetCombatantProgression(participant));
        var team = new CombatTeam();
        team.SetAddedStats(addedStats);
        foreach (var (position, slot) in wave.Combatants.Index())
        {
            var record = CreateCombatantSaveData(session, slot?.m_combatantTID ?? 0, progress, rng, team);
            record?.m_remainingHealthPerc = evaluator.GetInitialHealth(wave, record.CombatantTID, position, session);
            team.Place(record, position);
        }
        return team;
    }
}
