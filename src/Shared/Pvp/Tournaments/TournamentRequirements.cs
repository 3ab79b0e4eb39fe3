namespace MORV.Shared;

/// <summary>Met while a host is in a certain phase. This depends on the last status from the service, not on the clock.</summary>
public sealed class PvPTournamentHostInPhaseRequirement : Requirement
{
    [TemplateIDField(typeof(TournamentHostTemplate), Required = true)] public int m_hostTID;
    public TournamentHostPhase m_phase = TournamentHostPhase.Available;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session!.TournamentSaveData.TournamentStatus?.FindHost(m_hostTID)?.CurrentPhase == m_phase;
}

/// <summary>Met while a host is in any phase.</summary>
public sealed class PvPTournamentHostActiveRequirement : Requirement
{
    [TemplateIDField(typeof(TournamentHostTemplate), Required = true)] public int m_hostTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session!.TournamentSaveData.TournamentStatus?.FindHost(m_hostTID) is not null;
}

/// <summary>Compares the index of the tournament season, which is -1 until the service has reported one.</summary>
public sealed class CurrentTournamentSeasonIndexRequirement : ReqNumericT<int>
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) => participant.Session?.TournamentSaveData.SeasonIndex ?? -1;
}
