namespace MORV.Shared;

/// <summary>A fight on the guild's ziggurat. Each run randomly chooses one of its waves.</summary>
[CreateETLObjectType("zigguratencounter")]
public sealed class ZigguratEncounterTemplate : EncounterCardTemplate
{
    /// <summary>The strength of the enemies, depending on the difficulty chosen for the run.</summary>
    private readonly ProgressionDataProvider? m_progression;

    /// <summary>The price of an attack.</summary>
    private readonly CurrencyAmount? m_entryCost;

    public ProgressionDataProvider? ProgressionProvider => m_progression;
    public CurrencyAmount? EntryCost => m_entryCost;
    public override int NumWavesToPull => 1;

    public override int GetDisplayWaveIndex(CombatPhaseInitInfo? initInfo) => 0;

    public override CurrencyAmount? GetEntranceCost(GameSession session) => m_entryCost;

    public SerializedProgressionState? GetProgression(EventParticipant? participant) => m_progression?.GetProgression(participant);

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_waves.Exists(wave => wave?.Combatants.Count(enemy => enemy is { m_highLightInUI: true }) != 1))
            report.Error(this, nameof(m_waves), "each wave needs exactly one enemy with m_highLightInUI");
        if (m_waves.Exists(wave => wave?.Combatants.Any(enemy => enemy is { m_combatantTID: not tid.NULL } && !enemy.ShouldPersist()) == true))
            report.Error(this, nameof(m_waves), "every enemy needs m_persistHealth, because wounds last until the next attack");
        if (m_entryCost is null)
            report.Error(this, nameof(m_entryCost), "is missing; an attack must have a price");
    }
}
