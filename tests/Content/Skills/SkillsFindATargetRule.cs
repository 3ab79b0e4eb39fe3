namespace MORV.Tests;

/// <summary>
/// While both sides stand, every fighter's skill has a primary target: an action without one leaves no record, and the
/// replay of the battle would read the next one too early.
/// </summary>
public sealed class SkillsFindATargetRule : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var hidden = content.Get<AugmentTemplate>("augments/hidden");
        foreach (var fighter in content.All<CombatantTemplate>("heroes").Concat(content.All<CombatantTemplate>("enemies")))
        {
            // The hardest case: the last of its side, against the last of the other, who hides.
            var duel = new Skirmish(seed: 1);
            duel.Add(duel.Heroes, fighter, level: 0, rank: 2);
            duel.Add(duel.AddWave(), fighter, level: 0, rank: 2);
            var battle = new CombatInstance(duel.Session, duel.SetUp());
            battle.Update();
            battle.AllCombatants[1].ApplyAugment(null, hidden, turns: 1);

            foreach (var skill in battle.AllCombatants[0].ActivatableSkills)
            {
                var targets = new CombatTargetData(skill.Combatant);
                skill.BuildTargetData(targets, withSecondary: false, duel.Session);
                if (!targets.HasPrimaryTargets)
                    report.Error(skill.Template, "m_primaryTargetRuleTID",
                        "finds nobody in a duel; aim at somebody who is always there");
            }
        }
    }
}
