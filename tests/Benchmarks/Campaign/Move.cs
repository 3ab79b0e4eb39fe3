namespace MORV.Tests;

/// <summary>A skill that a hero could use now, with a target, described by what a player can read about it.</summary>
public sealed record Move(CombatantSkillInstance Skill, CombatantInstance? Target, List<CombatantInstance> Reached)
{
    public CombatantInstance Hero => Skill.Combatant;
    public List<CombatantInstance> Friends => Standing(CombatTeamID.Player);
    public List<CombatantInstance> Foes => Standing(CombatTeamID.Enemy);

    /// <summary>Roughly how much health each friend in reach would gain.</summary>
    public float Healing => Sum<HealSkillAction>() * AttackOf(Hero) / 100;

    /// <summary>The shield that each friend in reach would gain.</summary>
    public float Shield => Sum<AddShieldSkillAction>() * Hero.MaxHealth / 100;

    public bool IsPlain => Skill.SkillIndex == 0;
    public bool Guards => Gives("guard");
    public bool Dares => Gives("dared") && !IsPlain;
    public bool Cleanses => Skill.Actions.OfType<RemoveAugmentSkillAction>().Any();
    public bool Cheers => Effects.Any(effect => effect.Descriptors.Contains(Hero.GameSession.CombatSettings.m_buffDescriptorTID));
    public bool Curses => Effects.Any(effect => effect.Descriptors.Contains(Hero.GameSession.CombatSettings.m_debuffDescriptorTID));

    private IEnumerable<AugmentTemplate> Effects =>
        Skill.Actions.OfType<ApplyAugmentSkillAction>().Select(action => TestContent.Loader.Require<AugmentTemplate>(action.AugmentTID));

    public static float AttackOf(CombatantInstance fighter) => TargetingUtils.GetStatValue(fighter, TestContent.Id("stats/attack"));

    public static float LifeOf(CombatantInstance fighter) => fighter.CurrentHealth + fighter.TotalShields;

    /// <summary>Ignores dice and luck.</summary>
    public float DamageTo(CombatantInstance foe)
    {
        var settings = Hero.GameSession.CombatSettings;
        var defence = TargetingUtils.GetStatValue(foe, settings.m_defenseStatTID);
        var element = settings.GetDamageModifier(Hero.GetElementDescriptor(), foe.GetElementDescriptor());
        var blow = CombatEquations.Damage(settings, AttackOf(Hero), Sum<DamageSkillAction>() / 100, AttackOf(Hero), defence, 0, element, 0);
        return Math.Min(blow, LifeOf(foe));
    }

    public bool Gives(string effect) => Effects.Any(given => given.TID == TestContent.Id($"augments/{effect}"));

    private float Sum<T>() where T : ScaledSkillAction => Skill.Actions.OfType<T>().Sum(action => action.GetScalar(Skill.SaveData?.Progress));

    private List<CombatantInstance> Standing(CombatTeamID side) =>
        Hero.Combat!.AllCombatants.FindAll(fighter => fighter.IsAlive && fighter.CurrentTeam == side);
}
