namespace MORV.Shared;

/// <summary>Restarts cooldowns of each target.</summary>
public sealed class ResetCooldownsSkillAction : SkillAction
{
    public const string RESET_TYPE_GDS_NAME = "param1";

    public enum ResetType { Random, All }

    [DataSheetField(RESET_TYPE_GDS_NAME)] public ResetType m_resetType;

    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
        {
            if (m_resetType == ResetType.Random)
                target.ResetRandomSkillCooldown();
            else
                target.ResetSkillCooldowns();
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(RESET_TYPE_GDS_NAME, args.Texts.GetResetTypeText(m_resetType));
    }
}
