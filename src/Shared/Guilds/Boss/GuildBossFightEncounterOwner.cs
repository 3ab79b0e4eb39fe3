namespace MORV.Shared;

/// <summary>Owns the fights against the guild boss. The player's team is saved for each boss separately.</summary>
public sealed class GuildBossFightEncounterOwner(int encounterTID = tid.NULL) : EncounterOwner
{
    private readonly int m_encounterTID = encounterTID;
    private long m_highScore;

    public int EncounterTID => m_encounterTID;

    public override bool HasLeaderboard => true;

    public override int GetTeamTypeTID(GameSession session) => m_encounterTID;

    public override string GetAnalyticCombatType() => "guildBossFight_encounter";

    /// <summary>Whether the boss was knocked down at least once. That counts as a victory, although it gets up again at a higher level.</summary>
    /// <param name="scores">See <see cref="CreateScores"/>.</param>
    public static bool IsVictory(IReadOnlyList<long>? scores) => scores is [> 0, ..];

    /// <summary>Remembers the player's best score so far, so that the next one can be compared with it.</summary>
    public void ReadHighScore(GameSession session) => m_highScore = session.Identity.GuildBossFightData?.m_playerData
        .Find(player => player.PlayerID == session.Identity.PlayerHandleID)?.GetEncounterScore(m_encounterTID).HighScore ?? 0;

    public override bool IsHighScore(GameSession session, long score) => score > m_highScore;

    /// <summary>Returns the boss's entry in the first wave.</summary>
    public WaveDataCombatant? GetBossWaveCombatant(CombatInstance combat) =>
        FirstWave(combat)?.m_combatants.Find(enemy => enemy is { m_highLightInUI: true });

    /// <summary>Returns the boss. The damage that it has taken is the score.</summary>
    public CombatantInstance? GetDamageCombatant(CombatInstance combat) => GetBossWaveCombatant(combat) is { } boss
        ? combat.AllCombatants.Find(fighter => fighter.CombatantTID == boss.m_combatantTID)
        : null;

    public override long GetTotalDamageToMarkedCombatant(CombatInstance combat) => GetDamageCombatant(combat)?.Statistics?.DamageTaken ?? -1;

    /// <summary>
    /// Returns the number of levels that the boss has gained, and its damage taken, followed by two values for each level at which treasure
    /// was dropped: how far that level is above the boss's first level, and the amount.
    /// </summary>
    public override List<long> CreateScores(CombatInstance combat)
    {
        var boss = GetDamageCombatant(combat);
        var firstLevel = FirstWave(combat)?.GetCombatantProgression(new(combat.GameSession))?.m_level ?? 0;
        List<long> scores = [boss is null ? 0 : (boss.ProgressState?.m_level ?? 0) - firstLevel, boss?.Statistics?.DamageTaken ?? 0];
        foreach (var (level, amount) in combat.BonusKills)
            scores.AddRange([level - firstLevel, amount]);
        return scores;
    }

    private static WaveData? FirstWave(CombatInstance combat) => combat.InitInfo.EncounterCard?.Waves.FirstOrDefault();
}
