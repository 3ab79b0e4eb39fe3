namespace MORV.Shared;

/// <summary>Summons enemies of one kind, which is drawn from a list.</summary>
public sealed class RandomSummonSkillAction : BaseSummonSkillAction
{
    public const string COMBATANT_GDS_NAME = "param3";

    /// <summary>If there are several, the last one is never drawn. Recorded battles depend on that.</summary>
    [TemplateIDField(typeof(CombatantTemplate)), DataSheetField(COMBATANT_GDS_NAME)] public List<int> m_combatantsTID = [];

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (m_combatantsTID.Count > 0)
            base.Execute(context);
    }

    protected override int ChooseKind(RNGContainer rng) => m_combatantsTID[rng.Next(0, m_combatantsTID.Count - 1)];
}
