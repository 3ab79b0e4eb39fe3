namespace MORV.Shared;

/// <summary>The encounter card of all league fights. It has no waves, because the enemies are the opponent's team.</summary>
[CreateETLObjectType("pvpencounter")]
public sealed class PvPEncounterTemplate : EncounterCardTemplate
{
    protected override bool NeedsWaves => false;

    public override int GetDisplayWaveIndex(CombatPhaseInitInfo? initInfo) => 0;

    public override CurrencyAmount? GetEntranceCost(GameSession session) => session.PvPSettings.EntryCost;
}
