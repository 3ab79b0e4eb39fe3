namespace MORV.Shared;

/// <summary>The card of every fight in the league. The opponent brings the enemies, so it has no waves.</summary>
[CreateETLObjectType("pvpencounter")]
public sealed class PvPEncounterTemplate : EncounterCardTemplate
{
    protected override bool NeedsWaves => false;

    public override int GetDisplayWaveIndex(CombatPhaseInitInfo? initInfo) => 0;

    public override CurrencyAmount? GetEntranceCost(GameSession session) => session.PvPSettings.m_entryCost;
}
