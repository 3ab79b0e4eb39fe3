namespace MORV.Shared;

/// <summary>Summons enemies of one kind.</summary>
public sealed class SummonSkillAction : BaseSummonSkillAction
{
    public const string COMBATANT_GDS_NAME = "param3";

    [TemplateIDField(typeof(CombatantTemplate), Required = true), DataSheetField(COMBATANT_GDS_NAME)] public int m_combatantTID;

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddTemplate(COMBATANT_GDS_NAME, m_combatantTID);
    }

    protected override int ChooseKind(RNGContainer rng) => m_combatantTID;
}
