namespace MORV.Shared;

/// <summary>One fight of a tournament, as it is looked back on.</summary>
public sealed class TournamentCombatRecord
{
    public string m_opponentID = "";
    public long m_opponentTrophyCount;

    /// <summary>For the player, by this fight.</summary>
    public long m_trophyCountChange;

    /// <summary>The player was attacked.</summary>
    public bool m_isDefense;

    public List<CombatantData> m_playerTeam = [];
    public int m_playerTeamPower;
    public List<CombatantData> m_opponentTeam = [];
    public int m_opponentTeamPower;

    public bool IsVictory => m_trophyCountChange > 0;

    public sealed class CombatantData
    {
        public int m_tid;
        public int m_level;
        public HeroRankFlags m_rankFlags;
        public long m_damageDealt, m_damageTaken, m_healGiven;
        public bool m_dead;
    }
}
