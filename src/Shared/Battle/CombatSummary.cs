namespace MORV.Shared;

/// <summary>A battle's report: a claim that the service can check by fighting it again from the seed and the records.</summary>
public sealed class CombatSummary
{
    /// <summary>Without its items.</summary>
    public CombatTeam? PlayerTeam { get; set; }

    public int Seed { get; set; }

    /// <summary>The index of the last action; -1 if there was none.</summary>
    public int NumActions { get; set; }

    public string? ActionRecords { get; set; }

    /// <summary>By inventory id; only in modes where heroes keep their wounds.</summary>
    public Dictionary<string, float>? PlayerTeamHealthPercentages { get; set; }

    // By position: what the enemies lost, in modes where they keep theirs.
    public Dictionary<int, float>? EnemyTeamHealthPercentages { get; set; }
    public Dictionary<int, long>? EnemyTeamDamageTaken { get; set; }

    public int PlayerPower { get; set; }
    public int EnemyPower { get; set; }
    public long PlayerDamage { get; set; }
    public long EnemyDamage { get; set; }

    public int BonusClass { get; set; }
    public int GameModeTID { get; set; }

    /// <summary>Which of several opponents was fought; -1 where there is no such choice.</summary>
    public int EnemyIndex { get; set; } = -1;

    public List<long>? Scores { get; set; }

    // Place by place, what each fighter did; null for an empty place. Only where fights are looked back on.
    public List<TournamentCombatRecord.CombatantData?>? PlayerStats { get; set; }
    public List<TournamentCombatRecord.CombatantData?>? EnemyStats { get; set; }

    public bool CSRAdjusted { get; set; }

    /// <summary>A lesson has decided something in it, so a replay comes out otherwise.</summary>
    public bool WasArranged { get; set; }

    public bool IsPractice { get; set; }

    /// <summary>Both tell of the same course of the battle.</summary>
    public bool AgreesWith(CombatSummary other) =>
        NumActions == other.NumActions
        && Same(PlayerTeamHealthPercentages, other.PlayerTeamHealthPercentages)
        && Same(EnemyTeamHealthPercentages, other.EnemyTeamHealthPercentages)
        && Same(EnemyTeamDamageTaken, other.EnemyTeamDamageTaken);

    private static bool Same<TKey, TValue>(Dictionary<TKey, TValue>? these, Dictionary<TKey, TValue>? those) where TKey : notnull =>
        (these ?? []).ToHashSet().SetEquals(those ?? []);
}
