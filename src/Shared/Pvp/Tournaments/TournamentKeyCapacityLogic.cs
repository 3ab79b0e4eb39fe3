namespace MORV.Shared;

/// <summary>The capacity for the currency that fight cards cost. It is 0 while no host is available.</summary>
public sealed class TournamentKeyCapacityLogic : ValueCapacityLogic
{
    public override int FindCapacity(EventParticipant? participant, string currencyID) =>
        participant?.Session is { CMAControlledFeatures.EnableTournaments: true, TournamentSaveData: { IsTournamentActive: true } tournaments } session
            && tournaments.GetHostInPhase(TournamentHostPhase.Available) is { } host && host.PhaseEndTime >= session.UtcNow
                ? base.FindCapacity(participant, currencyID)
                : 0;
}
