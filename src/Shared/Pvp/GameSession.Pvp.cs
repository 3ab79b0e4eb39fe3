namespace MORV.Shared;

/// <summary>The player in leagues and tournaments.</summary>
public sealed partial class GameSession
{
    public event Action? OnPvPUpdated;

    public PvPSettings PvPSettings => Settings<PvPSettings>(PvPSettings.DefaultTID);
    public TournamentSettings TournamentSettings => Settings<TournamentSettings>(TournamentSettings.DefaultTID);

    public PvPSaveData PvPSaveData => Container<PvPSaveData>();
    public TournamentSaveData TournamentSaveData => Container<TournamentSaveData>();

    public bool HasUnlockedPvP => RequirementsHelper.TestRequirement(PvPSettings.m_unlockRequirementsTID, new(this));
    public bool HasUnlockedTournaments => RequirementsHelper.TestRequirement(TournamentSettings.m_unlockRequirementsTID, new(this));

    public TournamentDivisionTemplate? BottomTournamentDivision =>
        Loader.LoadAsset<TournamentDivisionTemplate>(TournamentSettings.m_divisionTIDs.FirstOrDefault());

    /// <summary>The most teams that any division asks for.</summary>
    public int MaxTournamentTeamCount =>
        TournamentSettings.m_divisionTIDs.Max(id => Loader.LoadAsset<TournamentDivisionTemplate>(id)?.m_maxTeamCount) ?? 0;

    /// <summary>Below 0 once it is due.</summary>
    public float SecondsUntilTournamentFightCardRefreshLimitReset =>
        (float)(TimeHelpers.DateTimeForUnixSeconds(TournamentSaveData.m_cardRefreshLimitResetTime) - UtcNow).TotalSeconds;

    /// <summary>Below 0 once it is due; the largest span while no host has a phase.</summary>
    public TimeSpan NextTournamentPhaseChangeTime =>
        TournamentSaveData.m_tournamentStatus?.ActiveHosts?.Min(host => host?.PhaseEndTime) - UtcNow ?? TimeSpan.MaxValue;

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
        TournamentSaveData.m_hostData.GetValueOrDefault(hostTID) is { } standing
            ? Loader.LoadAsset<TournamentDivisionTemplate>(standing.m_divisionTID)
            : BottomTournamentDivision;

    public void PvPUpdated() => Raise(OnPvPUpdated);

    public void UpdatePvP(PvPModifications? mods)
    {
        if (mods is not { HasModifications: true })
            return;
        foreach (var mod in mods.Mods)
            mod?.ApplyModification(PvPSaveData);
        PvPUpdated();
    }
}
