namespace MORV.Shared;

/// <summary>An action that affects augments of one type. Wherever these actions have a count, -1 means all.</summary>
public abstract class AffectingAugmentTypeSkillAction : SkillAction
{
    public const string DESCRIPTOR_GDS_NAME = "param1";

    protected const int ALL = -1;

    /// <summary>A type of augment, or a single augment that has its own id among its types.</summary>
    [TemplateIDField(Required = true), DataSheetField(DESCRIPTOR_GDS_NAME)] private readonly int m_descriptorTID;

    public int AugmentTypeDescriptorTID => m_descriptorTID;

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddTemplate(DESCRIPTOR_GDS_NAME, m_descriptorTID);
    }

    /// <summary>Converts a count for the methods of a fighter, which use the maximum integer for all.</summary>
    protected static int AtMost(int count) => count == ALL ? int.MaxValue : count;

    /// <summary>Returns the record that counts all augments removed during this use.</summary>
    protected static RemovedAugmentRecord Removals(SkillActionInstanceInfo context) =>
        context.Participant.GetOrCreateDataByType<RemovedAugmentRecord>();
}
