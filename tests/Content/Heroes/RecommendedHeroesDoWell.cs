namespace MORV.Tests;

/// <summary>Heroes who are recommended against a wave have an element that hurts one of its enemies more.</summary>
public sealed class RecommendedHeroesDoWell : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var stronger = content.All<CombatSettings>("settings").Single().m_damageModifiers
            .Where(rule => rule.m_modifier > 1).Select(rule => (rule.m_fromDescriptorTID, rule.m_toDescriptorTID)).ToHashSet();
        foreach (var card in content.All<EncounterCardTemplate>("encounters"))
        {
            foreach (var wave in card.Waves.OfType<WaveData>())
            {
                if (content.Find<RecommendedHeroSetTemplate>(wave.m_recommendedHeroesSetTID) is not { } set)
                    continue;
                var foes = wave.Combatants.SelectMany(foe => KindsOf(foe?.m_combatantTID)).ToList();
                foreach (var hero in set.Heroes.Where(hero => !KindsOf(hero).Any(own => foes.Any(foe => stronger.Contains((own, foe))))))
                    report.Error(
                        card, nameof(wave.m_recommendedHeroesSetTID),
                        $"{content.Find<CombatantTemplate>(hero)?.name} of {set.name} hurts none of them more: recommend another set");
            }
        }

        List<int> KindsOf(int? fighter) => content.Find<CombatantTemplate>(fighter ?? 0)?.m_descriptorTIDs ?? [];
    }
}
