namespace MORV.Shared;

/// <summary>The card of every fight in a tournament. The opponent brings the enemies, so it has no waves.</summary>
[CreateETLObjectType("tournamentencounter")]
public sealed class TournamentEncounterTemplate : EncounterCardTemplate
{
    protected override bool NeedsWaves => false;

    public override int GetDisplayWaveIndex(CombatPhaseInitInfo? initInfo) => 0;
}
