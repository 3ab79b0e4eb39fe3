namespace MORV.Shared;

/// <summary>A fight against the guild boss.</summary>
[CreateETLObjectType("guildbossfightencounter")]
public sealed class GuildBossFightEncounterTemplate : EncounterCardTemplate
{
    /// <summary>Other enemies that may appear in the fight. Screens show them next to the boss.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_additionalCombatantTIDs = [];

    public IReadOnlyList<int> AdditionalCombatantTIDs => m_additionalCombatantTIDs;

    public override CurrencyAmount? GetEntranceCost(GameSession session) => session.GuildSettings.GuildBossFightCost;

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (Waves.FirstOrDefault()?.m_combatants.Exists(enemy => enemy is { m_highLightInUI: true }) != true)
            report.Error(this, nameof(m_waves), "the first wave needs the boss, with m_highLightInUI: the damage to it is the score");
        if (NumBossTurns < 1)
            report.Error(this, nameof(m_numBossTurns), "must be at least 1: the boss always gets up again, so only a turn limit can end the fight");
    }
}
