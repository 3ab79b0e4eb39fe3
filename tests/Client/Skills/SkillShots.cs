namespace MORV.Tests;

/// <summary>A hero's skill, a few seconds after its attack has landed.</summary>
public abstract class SkillShot(string hero, int skillIndex, float seconds) : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, level: 9, $"{hero} maud-lanternhand sel-threewater", enemyLevel: 9,
            "pinlet the-paperweight lint").Enter();
        game.RunUntil(() => battle.Combat.InitCompleted, 60);
        var caster = battle.Combat.AllCombatants[0];
        battle.Combat.ForceNextCombatant(caster);

        // All other skills are on cooldown, so the computer has no choice.
        caster.ActivatableSkills.ForEach(skill => skill.CooldownRemaining = skill.SkillIndex == skillIndex ? 0 : 2);
        battle.Combat.SetAutoPlay(true);
        game.RunUntil(() => battle.Combat.AllCombatants.Exists(fighter => fighter.DamagedThisTurn), 60);
        game.App.Run(seconds);
    }
}

public sealed class SkillLungeShot() : SkillShot("pip-cinderbrush", 0, 0.1f);

public sealed class SkillStormShot() : SkillShot("bodo-kettle", 2, 0.12f);

public sealed class SkillAmbushShot() : SkillShot("ivo-blackcurtain", 2, 0.05f);

public sealed class SkillLeapShot() : SkillShot("pip-cinderbrush", 2, 0.5f);

public sealed class SkillEffectsShot() : SkillShot("tam-greenglaze", 2, 1.5f);
