namespace MORV.Shared;

/// <summary>
/// An action of a skill, an augment, a talent, a rune or the face of a die. All battles share the same instances, so everything that
/// belongs to a single use must be stored in the context.
/// </summary>
public abstract class SkillAction : PolymorphicListEntry
{
    public const string EXECUTE_AT_TIME_GDS_NAME = "executeTime";
    public const string ACTION_TARGETS_GDS_NAME = "targets";
    public const string REQUIREMENTS_GDS_NAME = "actionRequirement";
    public const string ACTIVATION_CHANCE_GDS_NAME = "activationChance";
    public const string USE_RESIST_GDS_NAME = "useResist";
    public const string EXECUTE_AMT = "AMT";
    public const string PERCENT_AMT = "PERC";

    public enum ActionExecuteTiming { ExecuteAtTime, AtEnd }

    private readonly ActionExecuteTiming m_executeTiming;
    [DataSheetField(EXECUTE_AT_TIME_GDS_NAME)] private readonly float m_executeAtTime;
    [DataSheetField(ACTION_TARGETS_GDS_NAME)] [EnumFlag] private readonly CombatTargetSelectionFlags m_actionTargets;
    [TemplateIDField(typeof(RequirementListTemplate)), DataSheetField(REQUIREMENTS_GDS_NAME)] private readonly int m_requirementsTID;

    /// <summary>In percent, by level. If empty, the action is always executed; -1 means never.</summary>
    [DataSheetField(ACTIVATION_CHANCE_GDS_NAME)] private readonly List<int> m_activationChanceList = [];

    [DataSheetField(USE_RESIST_GDS_NAME)] private readonly bool m_useResist;

    public ActionExecuteTiming ExecuteTiming => m_executeTiming;

    /// <summary>How many seconds after the start of the skill's sequence the action is executed.</summary>
    public float ExecuteAtTime => m_executeAtTime;

    public CombatTargetSelectionFlags ActionTarget => m_actionTargets;

    /// <summary>False for the few actions that don't affect fighters, but the current hit, the context or the battle.</summary>
    protected virtual bool NeedsTargets => true;

    public int GetActivationChance(ProgressionSaveData? progress) => m_activationChanceList.AtLevel(progress, 100);

    public bool HasRequirement() => m_requirementsTID != 0;

    public bool TestRequirement(EventParticipant? participant) =>
        !HasRequirement() || RequirementsHelper.TestRequirement(m_requirementsTID, participant);

    public bool TestRequirementByType<T>(EventParticipant? participant) where T : Requirement =>
        RequirementsHelper.TestRequirementByType<T>(m_requirementsTID, participant);

    /// <summary>
    /// Tests the requirement, and then rolls for the chance. No random number is drawn if the requirement isn't met or the chance is 100%.
    /// </summary>
    public virtual bool CheckShouldExecute(SkillActionInstanceInfo context)
    {
        var battle = context.Combat;
        if (!TestRequirement(context.Participant))
        {
            battle.Log?.Invoke($"Action: {GetType().Name} failed TestRequirement");
            return false;
        }

        var chance = GetActivationChance(context.Progress);
        if (chance > 99)
            return true;

        var roll = battle.RNG.Next(100);
        var passed = roll <= chance;
        if (battle.Verbose)
        {
            battle.LogCombatStatus($"Action: {GetType().Name} {(passed ? "passed" : "failed")} activationChance roll: "
                + $"<={chance} needed, rolled: {roll}");
        }
        return passed;
    }

    /// <summary>Whether the target resists the action. A random number is only drawn if the chance is between 0 and 1.</summary>
    public bool CheckResist(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance? target)
    {
        if (!m_useResist || caster == null || target == null)
            return false;

        var battle = context.Combat;
        var chance = CombatEquations.ResistChance(context.Settings,
            caster, GetCasterAccuracyBoost(context, caster, target), target, GetTargetResistenceBoost(context, caster, target));
        var resisted = chance >= 1 || (chance > 0 && chance >= (float)battle.RNG.NextDouble());
        if (resisted && battle.Verbose)
            battle.LogCombatStatus($"{target.DebugName} sucessfully resisted");
        return resisted;
    }

    public virtual float GetCasterAccuracyBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => 0;

    public virtual float GetTargetResistenceBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => 0;

    /// <summary>Called when the action is queued in a context.</summary>
    public virtual void Init(SkillActionInstanceInfo context) { }

    public abstract void Execute(SkillActionInstanceInfo context);

    /// <summary>Reverts lasting changes. Called when the augment or rune that executed the action ends.</summary>
    public virtual void Invert(SkillActionInstanceInfo context) { }

    /// <summary>Called when the context is finished.</summary>
    public virtual void CleanUp(SkillActionInstanceInfo context) { }

    /// <summary>How much the action adds to the AI's priority for using its skill on these targets.</summary>
    public virtual float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets,
        CombatInstance? battle) => 0;

    /// <summary>How much the action adds to the AI's priority for targeting this fighter.</summary>
    public virtual float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) => 0;

    /// <summary>Adds the values that descriptions can refer to.</summary>
    public virtual void FillArgsDict(SkillTextArgs args)
    {
        args.Add(EXECUTE_AT_TIME_GDS_NAME, m_executeAtTime);
        args.AddTargets(ACTION_TARGETS_GDS_NAME, m_actionTargets);
        args.AddTemplate(REQUIREMENTS_GDS_NAME, m_requirementsTID);
        args.Add(ACTIVATION_CHANCE_GDS_NAME, GetActivationChance(args.Progress));
        args.AddYesNo(USE_RESIST_GDS_NAME, m_useResist);
    }

    /// <summary>Adds values that are only known during a battle. Must not change anything, because tooltips call it.</summary>
    public virtual void FillExecuteArgsDict(SkillActionInstanceInfo context, SkillTextArgs args) { }

    public override void Check(ContentReport report)
    {
        if (NeedsTargets && m_actionTargets == CombatTargetSelectionFlags.None)
            report.Error(this, nameof(m_actionTargets), "without targets the action does nothing");
    }

    /// <summary>The fighters affected by the action: caster, primary, secondary and dice targets, in this order.</summary>
    protected TargetEnumerable Targets(SkillActionInstanceInfo context) => new(context.CurrentTargets, context.GetActionTarget(this));

    /// <summary>Like <see cref="CheckResist"/>, but also shows a text above the target if it resists.</summary>
    protected bool Resists(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target)
    {
        if (!CheckResist(context, caster, target))
            return false;
        context.Resisted(caster, target);
        return true;
    }
}
