namespace MORV.Shared;

/// <summary>Calls enemies of one kind.</summary>
public sealed class SummonSkillAction : BaseSummonSkillAction
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] public int m_combatantTID;

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddTemplate("param3", m_combatantTID);
    }

    protected override int ChooseKind(RNGContainer rng) => m_combatantTID;
}
