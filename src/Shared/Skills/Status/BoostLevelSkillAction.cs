namespace MORV.Shared;

/// <summary>Raises the level of each target until it is undone.</summary>
public sealed class BoostLevelSkillAction : SkillAction
{
    public const string BOOST_AMOUNT_GDS_NAME = "param2";

    [DataSheetField(BOOST_AMOUNT_GDS_NAME)] public int m_boostAmt;
    public bool m_immediatelyUpdateHealthBar = true;

    public override void Execute(SkillActionInstanceInfo context) => BoostLevel(context, m_boostAmt);

    public override void Invert(SkillActionInstanceInfo context) => BoostLevel(context, -m_boostAmt);

    public void BoostLevel(SkillActionInstanceInfo context, int levels)
    {
        foreach (var target in Targets(context))
            target.BoostLevel(levels, m_immediatelyUpdateHealthBar);
    }
}
