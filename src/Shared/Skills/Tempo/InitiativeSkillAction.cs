namespace MORV.Shared;

/// <summary>An action that moves a share of the initiative bar for each target that doesn't resist.</summary>
public abstract class InitiativeSkillAction : SkillAction
{
    /// <summary>Fractions, by level.</summary>
    protected abstract List<float> Shares { get; }

    public sealed override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        int amount = CombatEquations.Round(Shares.AtLevel(context.Progress) * Whole(context.Settings));
        foreach (var target in Targets(context))
        {
            if (!Resists(context, caster, target))
                Move(context, caster, target, amount);
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddPercent("param2", Shares.AtLevel(args.Progress));
    }

    /// <summary>What the shares are shares of.</summary>
    protected virtual int Whole(CombatSettings settings) => settings.m_maxInitiative;

    protected abstract void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount);
}
