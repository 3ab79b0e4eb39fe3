namespace MORV.Shared;

/// <summary>One entry of a tournament's fight card.</summary>
public sealed class TournamentOpponentData
{
    public enum State { ReadyToAttack, AttackInProgress, AttackerWon, AttackerLost }

    /// <summary>Of a player, or of a made-up team.</summary>
    public string m_playerID = "";

    public PvPDefenseTeam? m_team;
    public State m_state;
    public long m_trophyCount;
    public int m_attackerTeamPower;

    /// <summary>0 until the attack is settled.</summary>
    public long m_attackerPostAttackTrophyChange;

    public int OpponentTeamPower => m_team?.Power ?? 0;

    /// <summary>By rising trophies; who can't be fought comes last, and who is missing after them.</summary>
    public static int CompareTournamentOpponentData(TournamentOpponentData? lhs, TournamentOpponentData? rhs) =>
        (Rank(lhs), lhs?.IsValid() == true ? lhs.m_trophyCount : 0).CompareTo((Rank(rhs), rhs?.IsValid() == true ? rhs.m_trophyCount : 0));

    public bool IsValid() => m_team is not null && m_trophyCount >= 0
        && (Guid.TryParse(m_playerID, out _) || m_playerID?.StartsWith(TournamentTeamGenerator.PLAYER_ID_PREFIX) == true);

    /// <returns>False: they have been fought already.</returns>
    public bool EnterCombat() => Step(State.ReadyToAttack, State.AttackInProgress);

    /// <returns>False: they aren't being fought.</returns>
    public bool CompleteAttack(bool isVictory) => Step(State.AttackInProgress, isVictory ? State.AttackerWon : State.AttackerLost);

    public void SetAttackTrophyChange(long change) => m_attackerPostAttackTrophyChange = change;

    /// <summary>Appends what the attack has brought: by the trophies of both, and after a victory what came on top of that.</summary>
    /// <param name="ownTrophies">Those that the player has now; null: with the present host, who isn't always the one of the fight.</param>
    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, long? ownTrophies = null)
    {
        var settings = session.TournamentSettings;
        var tournaments = session.TournamentSaveData;
        var host = tournaments.GetHostInPhase(TournamentHostPhase.Available) ?? tournaments.GetHostInPhase(TournamentHostPhase.Summary);
        ownTrophies ??= host is null ? null : tournaments.GetTrophyCountForHost(host.HostTID);
        var change = m_attackerPostAttackTrophyChange;
        if (change == 0 || ownTrophies is not { } total || session.Loader.LoadAsset<PvPDescriptorTemplate>(settings.m_eloDescriptorTID) is not { } descriptor)
            return;

        var plain = change > 0 ? TournamentHelpers.ComputeTrophyCountChange(settings, total - change, m_trophyCount).Winner : change;
        outList.Add(descriptor.CreateDisplayInfo((int)plain, (int)plain, total));
        if (change > 0 && change > plain && session.Loader.LoadAsset<PvPDescriptorTemplate>(settings.m_bonusEloDescriptorTID) is { } bonus)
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
