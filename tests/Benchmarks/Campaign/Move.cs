namespace MORV.Tests;

/// <summary>A skill that a hero could use now, on one whom it could be aimed at, as a player reads it.</summary>
public sealed record Move(CombatantSkillInstance Skill, CombatantInstance? Target, List<CombatantInstance> Reached)
{
    public CombatantInstance Hero => Skill.Combatant;
    public List<CombatantInstance> Friends => Standing(CombatTeamID.Player);
    public List<CombatantInstance> Foes => Standing(CombatTeamID.Enemy);

    /// <summary>About what each foe in reach would lose.</summary>
    public float Damage => Reached.Exists(Foes.Contains) ? Sum<DamageSkillAction>() * Attack / 100 : 0;

    /// <summary>About what each friend in reach would gain.</summary>
    public float Healing => Sum<HealSkillAction>() * Attack / 100;

    /// <summary>In percent of the hero's health, for each friend in reach.</summary>
    public float Shield => Sum<AddShieldSkillAction>();

    public bool IsPlain => Skill.SkillIndex == 0;
    public bool Guards => Gives("guard") || Gives("dared") && !IsPlain;
    public bool Cleanses => Skill.Actions.OfType<RemoveAugmentSkillAction>().Any();
    public bool Cheers => Effects.Any(effect => effect.Descriptors.Contains(Hero.GameSession.CombatSettings.m_buffDescriptorTID));
    public bool Curses => Effects.Any(effect => effect.Descriptors.Contains(Hero.GameSession.CombatSettings.m_debuffDescriptorTID));

    private float Attack => TargetingUtils.GetStatValue(Hero, TestContent.Id("stats/attack"));

    private IEnumerable<AugmentTemplate> Effects =>
        Skill.Actions.OfType<ApplyAugmentSkillAction>().Select(action => TestContent.Loader.Require<AugmentTemplate>(action.AugmentTID));

    public bool Gives(string effect) => Effects.Any(given => given.TID == TestContent.Id($"augments/{effect}"));

    private float Sum<T>() where T : ScaledSkillAction => Skill.Actions.OfType<T>().Sum(action => action.GetScalar(Skill.SaveData?.Progress));

    private List<CombatantInstance> Standing(CombatTeamID side) =>
        Hero.Combat!.AllCombatants.FindAll(fighter => fighter.IsAlive && fighter.CurrentTeam == side);
}
