namespace MORV.Tests;

/// <summary>A boss that can't be beaten needs a turn limit.</summary>
public sealed class BattlesCanEnd : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var card in content.All<EncounterCardTemplate>("encounters"))
        {
            var slots = card.Waves.SelectMany(wave => wave?.Combatants ?? []).OfType<WaveDataCombatant>();
            if (slots.Any(slot => content.Find<CombatantTemplate>(slot.m_combatantTID) is { m_stats.m_immortal: true }
                && (card.NumBossTurns < 1 || !slot.m_highLightInUI)))
            {
                report.Error(card, nameof(card.m_numBossTurns), "an immortal enemy must be highlighted, and its turns limited");
            }
        }
    }
}
