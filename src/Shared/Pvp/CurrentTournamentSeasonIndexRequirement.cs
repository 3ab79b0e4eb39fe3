namespace MORV.Shared;

/// <summary>Compares the tournaments' season; -1 before the service has told one.</summary>
public sealed class CurrentTournamentSeasonIndexRequirement : ReqNumericT<int>
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.Session?.TournamentSaveData.m_tournamentStatus?.SeasonIndex ?? -1;
}
