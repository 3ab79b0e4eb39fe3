namespace MORV.Shared;

/// <summary>One entry of a tournament's fight card.</summary>
public sealed class TournamentOpponentData
{
    public enum State { ReadyToAttack, AttackInProgress, AttackerWon, AttackerLost }

    public string m_playerID = "";
    public PvPDefenseTeam? m_team;
    public State m_state;
    public long m_trophyCount;
    public int m_attackerTeamPower;

    /// <summary>0 until the attack is settled.</summary>
    public long m_attackerPostAttackTrophyChange;
}
