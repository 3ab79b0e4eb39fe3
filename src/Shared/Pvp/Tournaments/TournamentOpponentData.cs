namespace MORV.Shared;

/// <summary>An entry on a tournament's fight card.</summary>
public sealed class TournamentOpponentData
{
    public enum State { ReadyToAttack, AttackInProgress, AttackerWon, AttackerLost }

    /// <summary>The id of a player, or of a generated team.</summary>
    public string m_playerID = "";

    public PvPDefenseTeam? m_team;
    private State m_state;
    public long m_trophyCount;
    public int m_attackerTeamPower;

    /// <summary>0 until the fight is over.</summary>
    private long m_attackerPostAttackTrophyChange;

    public string PlayerID => m_playerID;
    public PvPDefenseTeam? Team => m_team;
    public State AttackState => m_state;
    public long TrophyCount => m_trophyCount;
    public int AttackerTeamPower => m_attackerTeamPower;
    public long AttackerPostAttackTrophyChange => m_attackerPostAttackTrophyChange;
    public int OpponentTeamPower => m_team?.Power ?? 0;

    /// <summary>Sorts by ascending trophies. Invalid opponents come after all others, and null comes last.</summary>
    public static int CompareTournamentOpponentData(TournamentOpponentData? lhs, TournamentOpponentData? rhs) =>
        (Rank(lhs), lhs?.IsValid() == true ? lhs.m_trophyCount : 0).CompareTo((Rank(rhs), rhs?.IsValid() == true ? rhs.m_trophyCount : 0));

    public bool IsValid() => m_team is not null && m_trophyCount >= 0
        && (Guid.TryParse(m_playerID, out _) || m_playerID?.StartsWith(TournamentTeamGenerator.PLAYER_ID_PREFIX) == true);

    /// <returns>False if the opponent has already been attacked.</returns>
    public bool EnterCombat() => Step(State.ReadyToAttack, State.AttackInProgress);

    /// <returns>False if the opponent isn't being attacked.</returns>
    public bool CompleteAttack(bool isVictory) => Step(State.AttackInProgress, isVictory ? State.AttackerWon : State.AttackerLost);

    public void SetAttackTrophyChange(long change) => m_attackerPostAttackTrophyChange = change;

    /// <summary>Adds the trophies from the attack to the list: the regular change and, after a victory, any bonus as a separate entry.</summary>
    /// <param name="ownTrophies">
    /// The player's current trophies, or null to use those for the current host, which may not be the host of this fight.
    /// </param>
    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, long? ownTrophies = null)
    {
        var settings = session.TournamentSettings;
        var tournaments = session.TournamentSaveData;
        var host = tournaments.GetHostInPhase(TournamentHostPhase.Available) ?? tournaments.GetHostInPhase(TournamentHostPhase.Summary);
        ownTrophies ??= host is null ? null : tournaments.GetTrophyCountForHost(host.HostTID);
        var change = m_attackerPostAttackTrophyChange;
        if (change == 0 || ownTrophies is not { } total || session.Loader.LoadAsset<PvPDescriptorTemplate>(settings.EloDescriptorTID) is not { } descriptor)
            return;

        var plain = change > 0 ? TournamentHelpers.ComputeTrophyCountChange(settings, total - change, m_trophyCount).Winner : change;
        outList.Add(descriptor.CreateDisplayInfo((int)plain, (int)plain, total));
        if (change > 0 && change > plain && session.Loader.LoadAsset<PvPDescriptorTemplate>(settings.BonusEloDescriptorTID) is { } bonus)
        {
            var info = bonus.CreateDisplayInfo((int)(change - plain), (int)(change - plain), total);
            info.Overlay = EntryOverlay.Bonus;
            outList.Add(info);
        }
    }

    private static int Rank(TournamentOpponentData? opponent) => opponent is null ? 2 : opponent.IsValid() ? 0 : 1;

    private bool Step(State from, State to)
    {
        if (m_state != from)
            return false;
        m_state = to;
        return true;
    }
}
