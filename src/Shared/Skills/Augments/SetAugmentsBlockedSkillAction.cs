namespace MORV.Shared;

/// <summary>Blocks new augments of several types. Those that the targets already have stay.</summary>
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
