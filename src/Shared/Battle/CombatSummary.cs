namespace MORV.Shared;

/// <summary>The report of a battle. The service can check it by replaying the battle from the seed and the records.</summary>
public sealed class CombatSummary
{
    /// <summary>The player's team, without its items.</summary>
    public CombatTeam? PlayerTeam { get; set; }

    public int Seed { get; set; }

    /// <summary>The index of the last action; -1 if there was none.</summary>
    public int NumActions { get; set; }

    public string? ActionRecords { get; set; }

    /// <summary>The heroes' health by inventory id, only for modes in which they stay wounded.</summary>
    public Dictionary<string, float>? PlayerTeamHealthPercentages { get; set; }

    // What the enemies have lost, by position, for modes in which they stay wounded.
    public Dictionary<int, float>? EnemyTeamHealthPercentages { get; set; }
    public Dictionary<int, long>? EnemyTeamDamageTaken { get; set; }

    public int PlayerPower { get; set; }
    public int EnemyPower { get; set; }
    public long PlayerDamage { get; set; }
    public long EnemyDamage { get; set; }

    public int BonusClass { get; set; }
    public int GameModeTID { get; set; }

    /// <summary>The index of the chosen opponent; -1 if there was no choice.</summary>
    public int EnemyIndex { get; set; } = -1;

    public List<long>? Scores { get; set; }

    // The statistics of each position, null for an empty one. Only for modes with a battle history.
    public List<TournamentCombatRecord.CombatantData?>? PlayerStats { get; set; }
    public List<TournamentCombatRecord.CombatantData?>? EnemyStats { get; set; }

    public bool CSRAdjusted { get; set; }

    /// <summary>Whether a tutorial has interfered with the battle, so that a replay has a different result.</summary>
    public bool WasArranged { get; set; }

    public bool IsPractice { get; set; }

    /// <summary>Whether both reports describe the same course of the battle.</summary>
    public bool AgreesWith(CombatSummary other) =>
        NumActions == other.NumActions
        && Same(PlayerTeamHealthPercentages, other.PlayerTeamHealthPercentages)
        && Same(EnemyTeamHealthPercentages, other.EnemyTeamHealthPercentages)
        && Same(EnemyTeamDamageTaken, other.EnemyTeamDamageTaken);

    private static bool Same<TKey, TValue>(Dictionary<TKey, TValue>? these, Dictionary<TKey, TValue>? those) where TKey : notnull =>
        (these ?? []).ToHashSet().SetEquals(those ?? []);
}
