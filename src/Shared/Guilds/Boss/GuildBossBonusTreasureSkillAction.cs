namespace MORV.Shared;

/// <summary>Makes the fighter who triggered it drop treasure, which is worth more at a higher level. Used by a talent.</summary>
public sealed class GuildBossBonusTreasureSkillAction : SkillAction
{
    public const string BONUS_AMOUNT_GDS_NAME = "param2";

    [DataSheetField(BONUS_AMOUNT_GDS_NAME)] public int m_bonusAmt;

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (m_bonusAmt < 1 || context.Participant.GetDataByType<TalentTriggerSourceData>()?.Source is not { Combat: { } combat } source)
            return;
        var level = source.ProgressState?.m_level ?? 0;
        combat.BonusKills[level] = combat.BonusKills.GetValueOrDefault(level) + m_bonusAmt;
        context.EmitBonusKillFloatText(source, m_bonusAmt);
    }
}
