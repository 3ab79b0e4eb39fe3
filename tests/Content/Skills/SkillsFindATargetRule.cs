namespace MORV.Tests;

/// <summary>As long as nobody has won, every fighter's skill finds a primary target. Otherwise the action would be wasted.</summary>
public sealed class SkillsFindATargetRule : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var hidden = content.Get<AugmentTemplate>("augments/hidden");
        foreach (var fighter in content.All<CombatantTemplate>("heroes").Concat(content.All<CombatantTemplate>("enemies")))
        {
            // The hardest case: a fighter without allies, and a single foe who is hidden.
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
                        "finds no target in a duel; choose a target that is always there");
            }
        }
    }
}
