namespace MORV.Shared;

/// <summary>
/// Changes a stat of each target until the change is undone. Percentages refer to the stat before the battle, so changes don't compound.
/// </summary>
public abstract class BaseModifyStatSkillAction : SkillAction
{
    public const string STAT_GDS_NAME = "param1";
    public const string PERCENTAGE_GDS_NAME = "param2";
    public const string NUMERIC_CHANGE_GDS_NAME = "param3";

    [TemplateIDField(typeof(StatTemplate), Required = true), DataSheetField(STAT_GDS_NAME)] private readonly int m_statTID;
    [DataSheetField(PERCENTAGE_GDS_NAME)] private readonly float m_percentage = 1;
    [DataSheetField(NUMERIC_CHANGE_GDS_NAME)] private readonly float m_numericChange;

    public int StatTID => m_statTID;

    public static StatModification AddStatModification(CombatantInstance combatant, int statTID, float value)
    {
        var modification = new StatModification(statTID, value, StatModification.Source.Other);
        combatant.StatsContainer?.AddStatModification(modification);
        return modification;
    }

    public static void RemoveStatModification(StatModification modification, CombatantInstance combatant) =>
        combatant.StatsContainer?.RemoveStatModification(modification);

    public override void Execute(SkillActionInstanceInfo context)
    {
        var applied = context.GetActionData<ModifyStatInstanceData>(this);
        if (applied == null)
            context.SetActionData(this, applied = []);

        foreach (var target in Targets(context))
            applied.Remember(target, AddStatModification(target, m_statTID, GetChange(context, target)));
    }

    public override void Invert(SkillActionInstanceInfo context)
    {
        if (context.GetActionData<ModifyStatInstanceData>(this) is not { } applied)
            return;
        foreach (var (target, modification) in applied)
            RemoveStatModification(modification, target);
    }

    public override void CleanUp(SkillActionInstanceInfo context) => context.GetActionData<ModifyStatInstanceData>(this)?.Clear();

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddPercent(PERCENTAGE_GDS_NAME, m_percentage);
        args.AddPercent(NUMERIC_CHANGE_GDS_NAME, m_numericChange);
    }

    public override void FillExecuteArgsDict(SkillActionInstanceInfo context, SkillTextArgs args)
    {
        using var targets = Targets(context).Gather();
        if (targets.Items is not [var first, ..])
            return;
        args.Add(EXECUTE_AMT, PlainChange(first));
        args.AddPercent(PERCENT_AMT, PlainChange(first));
    }

    /// <summary>Creates the data that an equation gets about this stat, with other amounts. Returns null if no stat is set.</summary>
    [PublicAPI]
    public SkillInstanceEventData? CreateModifiedEventData(float percentage, float numericChange) =>
        m_statTID == 0 ? null : new(m_statTID, 0, percentage, numericChange);

    protected virtual float GetChange(SkillActionInstanceInfo context, CombatantInstance target) => PlainChange(target);

    private float PlainChange(CombatantInstance target) =>
        m_numericChange + (target.BaseStatsContainer?.GetStatValue(m_statTID) ?? 0) * m_percentage;

    /// <summary>The latest modification of each fighter in one context. Earlier ones aren't kept, so they can't be undone.</summary>
    private sealed class ModifyStatInstanceData() : List<(CombatantInstance Target, StatModification Modification)>(1)
    {
        public void Remember(CombatantInstance target, StatModification modification)
        {
            for (var i = Count - 1; i >= 0; i--)
            {
                if (this[i].Target == target)
                    RemoveAt(i);
            }
            Add((target, modification));
        }
    }
}

/// <summary>Changes a stat by a fixed amount and a percentage of itself.</summary>
public sealed class ModifyStatSkillAction : BaseModifyStatSkillAction;
