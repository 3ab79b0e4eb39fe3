namespace MORV.Shared;

/// <summary>A host is in that phase. This follows what the service last told, not the clock.</summary>
public sealed class PvPTournamentHostInPhaseRequirement : Requirement
{
    [TemplateIDField(typeof(TournamentHostTemplate), Required = true)] public int m_hostTID;
    public TournamentHostPhase m_phase = TournamentHostPhase.Available;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session!.TournamentSaveData.TournamentStatus?.FindHost(m_hostTID)?.CurrentPhase == m_phase;
}

/// <summary>A host is in any phase.</summary>
public sealed class PvPTournamentHostActiveRequirement : Requirement
{
    [TemplateIDField(typeof(TournamentHostTemplate), Required = true)] public int m_hostTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session!.TournamentSaveData.TournamentStatus?.FindHost(m_hostTID) is not null;
}

/// <summary>Compares the tournaments' season; -1 before the service has told one.</summary>
public sealed class CurrentTournamentSeasonIndexRequirement : ReqNumericT<int>
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) => participant.Session?.TournamentSaveData.SeasonIndex ?? -1;
}
