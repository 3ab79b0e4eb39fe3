namespace MORV.Shared;

/// <summary>The capacity of what a fight card costs: none while no host is open.</summary>
public sealed class TournamentKeyCapacityLogic : CapacityLogic
{
    public int m_capacity;

    public override int FindCapacity(EventParticipant? participant, string currencyID) =>
        participant?.Session is { CMAControlledFeatures.EnableTournaments: true, TournamentSaveData: { IsTournamentActive: true } tournaments } session
            && tournaments.GetHostInPhase(TournamentHostPhase.Available) is { } host && host.PhaseEndTime >= session.UtcNow
                ? m_capacity
                : 0;
}
