namespace MORV.Shared;

/// <summary>The player in leagues and tournaments.</summary>
public sealed partial class GameSession
{
    public event Action? OnPvPUpdated;

    public event Action? OnTournamentStatusUpdated;

    /// <summary>The hosts have moved on, too.</summary>
    public event Action? OnTournamentHostsUpdated;

    /// <summary>With the change, the new total, and the host. The change may be 0.</summary>
    public event Action<long, long, int>? OnTrophyCountChanged;

    /// <summary>The player has another team for a host's tournament.</summary>
    public event Action? OnDefenseTeamUpdated;

    /// <summary>With the new division.</summary>
    public event Action<int>? OnTournamentDivisionChanged;

    public PvPSettings PvPSettings => Settings<PvPSettings>(PvPSettings.DefaultTID);
    public TournamentSettings TournamentSettings => Settings<TournamentSettings>(TournamentSettings.DefaultTID);

    public PvPSaveData PvPSaveData => Container<PvPSaveData>();
    public TournamentSaveData TournamentSaveData => Container<TournamentSaveData>();

    public bool HasUnlockedPvP => RequirementsHelper.TestRequirement(PvPSettings.m_unlockRequirementsTID, new(this));
    public bool HasUnlockedTournaments => TournamentSettings.HasUnlockedTournaments(this);

    public TournamentDivisionTemplate? BottomTournamentDivision => TournamentSettings.GetBottomDivision(this);

    /// <summary>The most teams that any division asks for.</summary>
    public int MaxTournamentTeamCount => TournamentSettings.GetMaxTeamCount(this);

    /// <inheritdoc cref="TournamentSaveData.SecondsUntilTournamentFightCardRefreshLimitReset"/>
    public float SecondsUntilTournamentFightCardRefreshLimitReset => TournamentSaveData.SecondsUntilTournamentFightCardRefreshLimitReset;

    /// <inheritdoc cref="TournamentSaveData.NextPhaseChangeTime"/>
    public TimeSpan NextTournamentPhaseChangeTime => TournamentSaveData.NextPhaseChangeTime;

    /// <summary>Null while the player isn't placed.</summary>
    public PvPLeagueTemplate? LoadLeagueTemplate() => Loader.LoadAsset<PvPLeagueTemplate>(PvPSaveData.m_leagueTID);

    /// <summary>From when new opponents are free; never, where no leagues are authored.</summary>
    public DateTime GetNextPvPOpponentRefreshTime() => PvPSettings.IsNull()
        ? DateTime.MaxValue
        : PvPSaveData.LastOpponentRefreshTime + TimeHelpers.SpanForSeconds(PvPSettings.m_opponentListRefreshCooldown);

    public bool HasCollectedFirstTimeRewards(PvPLeagueTemplate league) =>
        PvPSettings.m_leagueTIDs.IndexOf(league.TID) is >= 0 and var index && index <= PvPSaveData.m_highestCollectedLeagueRewardIndex;

    /// <summary>The bottom one for a host that the player hasn't entered.</summary>
    public TournamentDivisionTemplate? GetDivisionForHost(int hostTID) =>
        Loader.LoadAsset<TournamentDivisionTemplate>(TournamentSaveData.GetDivisionTIDForHost(hostTID));

    /// <summary>Who has set up no defence is defended by those who attack, or else by the team that plays.</summary>
    /// <param name="teamCount">So many fight. At a host who comes again more may stand there still, from a higher division.</param>
    /// <returns>Null: they have no team at all.</returns>
    public PvPDefenseTeam? GetTournamentDefense(int hostTID, int teamCount)
    {
        IReadOnlyList<string>?[] choices =
            [TeamsSaveData.GetTournamentDefenseTeam(hostTID, -1), TeamsSaveData.GetTournamentAttackTeam(hostTID), BoardTeam];
        return choices.OfType<IReadOnlyList<string>>()
            .Select(ids => new PvPDefenseTeam(this, ids.Take(teamCount * GameSettings.m_maxTeamSize))).FirstOrDefault(team => team.IsValid());
    }

    public void PvPUpdated() => Raise(OnPvPUpdated);

    public void TournamentStatusUpdated(bool haveHostsMovedOn)
    {
        Raise(OnTournamentStatusUpdated);
        if (haveHostsMovedOn)
            Raise(OnTournamentHostsUpdated);
    }

    public void TrophyCountChanged(long change, long total, int hostTID) =>
        Tell(OnTrophyCountChanged, listener => listener(change, total, hostTID));

    public void DefenseTeamUpdated() => Raise(OnDefenseTeamUpdated);

    public void TournamentDivisionChanged(int divisionTID) => Raise(OnTournamentDivisionChanged, divisionTID);

    public void UpdatePvP(PvPModifications? mods)
    {
        if (mods is not { HasModifications: true })
            return;
        foreach (var mod in mods.Mods)
            mod?.ApplyModification(PvPSaveData);
        PvPUpdated();
    }
}
