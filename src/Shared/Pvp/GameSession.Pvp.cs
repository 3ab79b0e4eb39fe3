namespace MORV.Shared;

/// <summary>The player's leagues and tournaments.</summary>
public sealed partial class GameSession
{
    public event Action? OnPvPUpdated;

    public event Action? OnTournamentStatusUpdated;

    /// <summary>Raised in addition to <see cref="OnTournamentStatusUpdated"/> if hosts have changed.</summary>
    public event Action? OnTournamentHostsUpdated;

    /// <summary>Raised with the change, the new total, and the host. The change may be 0.</summary>
    public event Action<long, long, int>? OnTrophyCountChanged;

    /// <summary>Raised when the player's defence team for a tournament has changed.</summary>
    public event Action? OnDefenseTeamUpdated;

    /// <summary>Raised with the new division.</summary>
    public event Action<int>? OnTournamentDivisionChanged;

    public PvPSettings PvPSettings => Settings<PvPSettings>(PvPSettings.DefaultTID);
    public TournamentSettings TournamentSettings => Settings<TournamentSettings>(TournamentSettings.DefaultTID);

    public PvPSaveData PvPSaveData => Container<PvPSaveData>();
    public TournamentSaveData TournamentSaveData => Container<TournamentSaveData>();

    public bool HasUnlockedPvP => RequirementsHelper.TestRequirement(PvPSettings.UnlockRequirementsTID, new(this));
    public bool HasUnlockedTournaments => TournamentSettings.HasUnlockedTournaments(this);

    [PublicAPI] public TournamentDivisionTemplate? BottomTournamentDivision => TournamentSettings.GetBottomDivision(this);

    /// <summary>The highest number of teams that any division requires.</summary>
    public int MaxTournamentTeamCount => TournamentSettings.GetMaxTeamCount(this);

    /// <inheritdoc cref="TournamentSaveData.SecondsUntilTournamentFightCardRefreshLimitReset"/>
    public float SecondsUntilTournamentFightCardRefreshLimitReset => TournamentSaveData.SecondsUntilTournamentFightCardRefreshLimitReset;

    /// <inheritdoc cref="TournamentSaveData.NextPhaseChangeTime"/>
    public TimeSpan NextTournamentPhaseChangeTime => TournamentSaveData.NextPhaseChangeTime;

    /// <summary>Null if the player isn't in a league.</summary>
    public PvPLeagueTemplate? LoadLeagueTemplate() => Loader.LoadAsset<PvPLeagueTemplate>(PvPSaveData.LeagueTID);

    /// <summary>When new opponents are free again, or never if there are no leagues.</summary>
    public DateTime GetNextPvPOpponentRefreshTime() => PvPSettings.IsNull()
        ? DateTime.MaxValue
        : PvPSaveData.LastOpponentRefreshTime + PvPSettings.OpponentListRefreshCooldown;

    public bool HasCollectedFirstTimeRewards(PvPLeagueTemplate league) =>
        PvPSettings.LeagueTIDs.IndexOf(league.TID) is >= 0 and var index && index <= PvPSaveData.HighestCollectedLeagueRewardIndex;

    /// <summary>Returns the bottom division if the player hasn't entered the host's tournament.</summary>
    public TournamentDivisionTemplate? GetDivisionForHost(int hostTID) =>
        Loader.LoadAsset<TournamentDivisionTemplate>(TournamentSaveData.GetDivisionTIDForHost(hostTID));

    /// <summary>
    /// Returns the team that defends the player. Without a defence team, this is the attack team or, if there is none, the board team.
    /// </summary>
    /// <param name="teamCount">
    /// How many teams fight. The stored defence may contain more of them from an earlier tournament in a higher division.
    /// </param>
    /// <returns>Null if the player has no valid team.</returns>
    public PvPDefenseTeam? GetTournamentDefense(int hostTID, int teamCount)
    {
        IReadOnlyList<string>?[] choices =
            [TeamsSaveData.GetTournamentDefenseTeam(hostTID, -1), TeamsSaveData.GetTournamentAttackTeam(hostTID), BoardTeam];
        return choices.OfType<IReadOnlyList<string>>()
            .Select(ids => new PvPDefenseTeam(this, ids.Take(teamCount * GameSettings.MaxTeamSize))).FirstOrDefault(team => team.IsValid());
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
