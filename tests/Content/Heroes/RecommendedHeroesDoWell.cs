namespace MORV.Tests;

/// <summary>
/// Heroes who are recommended against a wave have an element that is strong against one of its enemies. If there is a boss, it must be
/// strong against the boss.
/// </summary>
public sealed class RecommendedHeroesDoWell : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var stronger = content.All<CombatSettings>("settings").Single().m_damageModifiers
            .Where(rule => rule.m_modifier > 1).Select(rule => (rule.m_fromDescriptorTID, rule.m_toDescriptorTID)).ToHashSet();
        foreach (var card in content.All<EncounterCardTemplate>("encounters").Concat(content.All<EncounterCardTemplate>("dungeons")))
        {
            foreach (var wave in card.Waves.OfType<WaveData>())
            {
                if (content.Find<RecommendedHeroSetTemplate>(wave.m_recommendedHeroesSetTID) is not { } set)
                    continue;
                var foes = wave.Combatants.Select(foe => content.Find<CombatantTemplate>(foe?.m_combatantTID ?? 0))
                    .OfType<CombatantTemplate>().ToList();
                var bosses = foes.FindAll(foe => foe.Appearance is CombatantAppearance { m_useBossHealthBar: true });
                var kinds = (bosses is [] ? foes : bosses).SelectMany(foe => foe.DescriptorTIDs).ToList();
                foreach (var hero in set.Heroes.Where(hero => !KindsOf(hero).Any(own => kinds.Any(kind => stronger.Contains((own, kind))))))
                    report.Error(
                        card, nameof(wave.m_recommendedHeroesSetTID),
                        $"{content.Find<CombatantTemplate>(hero)?.name} in {set.name} does no extra damage to any {(bosses is [] ? "foe" : "boss")}: recommend another set");
            }
        }

        List<int> KindsOf(int fighter) => content.Find<CombatantTemplate>(fighter)?.m_descriptorTIDs ?? [];
    }
}
