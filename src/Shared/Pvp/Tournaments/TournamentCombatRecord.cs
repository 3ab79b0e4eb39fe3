namespace MORV.Shared;

/// <summary>The record of a past tournament fight.</summary>
public sealed class TournamentCombatRecord
{
    public string m_opponentID = "";
    public long m_opponentTrophyCount;

    /// <summary>How many trophies the player has won or lost.</summary>
    public long m_trophyCountChange;

    /// <summary>Whether the player was attacked.</summary>
    public bool m_isDefense;

    // By position across all teams; null for an empty position.
    public List<CombatantData?> m_playerTeam = [];
    public int m_playerTeamPower;
    public List<CombatantData?> m_opponentTeam = [];
    public int m_opponentTeamPower;

    public TournamentCombatRecord() { }

    public TournamentCombatRecord(
        string opponentID, long opponentTrophyCount, long trophyCountChange, bool isDefense,
        List<CombatantData?> playerTeam, int playerTeamPower, List<CombatantData?> opponentTeam, int opponentTeamPower)
    {
        m_opponentID = opponentID;
        m_opponentTrophyCount = opponentTrophyCount;
        m_trophyCountChange = trophyCountChange;
        m_isDefense = isDefense;
        m_playerTeam = playerTeam;
        m_playerTeamPower = playerTeamPower;
        m_opponentTeam = opponentTeam;
        m_opponentTeamPower = opponentTeamPower;
    }

    public string OpponentID => m_opponentID;
    public long OpponentTrophyCount => m_opponentTrophyCount;
    public long TrophyCountChange => m_trophyCountChange;
    public bool IsDefense => m_isDefense;
    public IReadOnlyList<CombatantData?> PlayerTeam => m_playerTeam;
    public int PlayerTeamPower => m_playerTeamPower;
    public IReadOnlyList<CombatantData?> OpponentTeam => m_opponentTeam;
    public int OpponentTeamPower => m_opponentTeamPower;
    public bool IsVictory => m_trophyCountChange > 0;

    /// <summary>The statistics of one fighter.</summary>
    public sealed class CombatantData
    {
        public int m_tid;
        public int m_level;
        public HeroRankFlags m_rankFlags;
        public long m_damageDealt, m_damageTaken, m_healGiven;
        public bool m_dead;

        public int TID => m_tid;
        public int Level => m_level;
        public HeroRankFlags RankFlags => m_rankFlags;
        public long DamageDealt => m_damageDealt;
        public long DamageTaken => m_damageTaken;
        public long HealGiven => m_healGiven;
        public bool IsDead => m_dead;

        public CombatantData() { }

        /// <summary>Creates the data of a fighter who hasn't done anything.</summary>
        public CombatantData(CombatantSaveData hero)
        {
            m_tid = hero.CombatantTID;
            m_level = hero.Progress.m_level;
            m_rankFlags = hero.Progress.m_heroRankFlags;
        }

        /// <param name="fighter">If null, all values stay 0.</param>
        public CombatantData(CombatantInstance? fighter)
        {
            if (fighter is null)
                return;
            m_tid = fighter.CombatantTID;
            if (fighter.ProgressState is { } progress)
            {
                m_level = progress.m_level;
                m_rankFlags = progress.m_heroRankFlags;
            }
            if (fighter.Statistics is { } sums)
            {
                m_damageDealt = sums.DamageDealt;
                m_damageTaken = sums.DamageTaken;
                m_healGiven = sums.HealGiven;
            }
            m_dead = !fighter.IsAlive;
        }

        /// <summary>Returns the totals of this fighter.</summary>
        [PublicAPI]
        public CombatantStatistics CreateStatistics() => new(m_damageDealt, m_damageTaken, m_healGiven);
    }
}

/// <summary>The player's latest tournament fights.</summary>
public sealed class TournamentCombatRecordContainer
{
    public const int MAX_RECORD_COUNT = 10;

    /// <summary>Starting with the oldest.</summary>
    public List<TournamentCombatRecord> m_combatRecords = [];

    public IReadOnlyList<TournamentCombatRecord> CombatRecords => m_combatRecords;

    public void EnsureValid() => m_combatRecords ??= [];

    /// <summary>Removes the oldest records if there are too many.</summary>
    /// <returns>False if there is no record to add.</returns>
    public bool AddRecord(TournamentCombatRecord? record)
    {
        if (record is null)
            return false;
        EnsureValid();
        m_combatRecords.Add(record);
        m_combatRecords.RemoveRange(0, Math.Max(m_combatRecords.Count - MAX_RECORD_COUNT, 0));
        return true;
    }

    [PublicAPI]
    public void Clear() => m_combatRecords.Clear();
}
