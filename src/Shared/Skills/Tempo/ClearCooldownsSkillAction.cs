namespace MORV.Shared;

/// <summary>Makes skills of each target ready again.</summary>
public sealed class ClearCooldownsSkillAction : SkillAction
{
    public const string CLEAR_TYPE_GDS_NAME = "param1";

    public enum ClearType { Random, All, Skill2, Skill3 }

    [DataSheetField(CLEAR_TYPE_GDS_NAME)] public ClearType m_clearType;

    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
        {
            if (m_clearType == ClearType.Random)
                target.ClearRandomSkillCooldown();
            else if (m_clearType == ClearType.All)
                target.ClearSkillCooldowns(force: false);
            else
                target.ClearSkillCooldowns(m_clearType == ClearType.Skill2 ? 1 : 2, force: false);
            context.EmitCooldownClearedFloatText(target);
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(CLEAR_TYPE_GDS_NAME, args.Texts.GetClearTypeText(m_clearType));
    }
}
