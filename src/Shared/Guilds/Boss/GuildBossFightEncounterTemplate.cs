namespace MORV.Shared;

/// <summary>The fight against the guild's boss.</summary>
[CreateETLObjectType("guildbossfightencounter")]
public sealed class GuildBossFightEncounterTemplate : EncounterCardTemplate
{
    /// <summary>Who else may turn up in it. They are shown beside the boss.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_additionalCombatantTIDs = [];

    public IReadOnlyList<int> AdditionalCombatantTIDs => m_additionalCombatantTIDs;

    public override CurrencyAmount? GetEntranceCost(GameSession session) => session.GuildSettings.m_guildBossCost;

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_waves.FirstOrDefault()?.m_combatants.Exists(enemy => enemy is { m_highLightInUI: true }) != true)
            report.Error(this, nameof(m_waves), "the first wave shows off the boss, whose wounds are the score");
        if (m_numBossTurns < 1)
            report.Error(this, nameof(m_numBossTurns), "the boss always gets up again, so only its turns can end the fight");
    }
}
