namespace MORV.Shared;

/// <summary>The encounter card of all tournament fights. It has no waves, because the enemies are the opponent's team.</summary>
[CreateETLObjectType("tournamentencounter")]
public sealed class TournamentEncounterTemplate : EncounterCardTemplate
{
    protected override bool NeedsWaves => false;

    public override int GetDisplayWaveIndex(CombatPhaseInitInfo? initInfo) => 0;
}
