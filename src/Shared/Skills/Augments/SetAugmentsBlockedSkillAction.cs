namespace MORV.Shared;

/// <summary>New effects of these kinds don't stick to the targets; those that they have stay.</summary>
public sealed class SetAugmentsBlockedSkillAction : StatusSkillAction
{
    public const string DESCRIPTORS_GDS_NAME = "param1";

    [TemplateIDField, DataSheetField(DESCRIPTORS_GDS_NAME)] public List<int> m_blockedDescriptors = [];

    protected override void Set(CombatantInstance target, bool on)
    {
        foreach (var kind in m_blockedDescriptors)
            target.SetAugmentDescriptorBlocked(kind, on);
    }
}
