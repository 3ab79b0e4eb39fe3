namespace MORV.Shared;

/// <summary>An action that changes the initiative of each target that doesn't resist, by a share of the whole bar.</summary>
public abstract class InitiativeSkillAction : SkillAction
{
    /// <summary>Returns a fraction of <see cref="Whole"/>.</summary>
    protected abstract float GetShare(ProgressionSaveData? progress);

    public sealed override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        var amount = CombatEquations.Round(GetShare(context.Progress) * Whole(context.Settings));
        foreach (var target in Targets(context))
        {
            if (!Resists(context, caster, target))
                Move(context, caster, target, amount);
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddPercent("param2", GetShare(args.Progress));
    }

    /// <summary>Returns the amount that a share refers to.</summary>
    protected virtual int Whole(CombatSettings settings) => settings.m_maxInitiative;

    protected abstract void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount);
}
