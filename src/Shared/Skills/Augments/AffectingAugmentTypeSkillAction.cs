namespace MORV.Shared;

/// <summary>An action that works on one kind of effect. In the counts of these actions -1 means all.</summary>
public abstract class AffectingAugmentTypeSkillAction : SkillAction
{
    public const string DESCRIPTOR_GDS_NAME = "param1";

    protected const int ALL = -1;

    /// <summary>A kind, or an effect that lists itself among its kinds.</summary>
    [TemplateIDField(Required = true), DataSheetField(DESCRIPTOR_GDS_NAME)] private readonly int m_descriptorTID;

    public int AugmentTypeDescriptorTID => m_descriptorTID;

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddTemplate(DESCRIPTOR_GDS_NAME, m_descriptorTID);
    }

    /// <summary>A count as a fighter's operations take it.</summary>
    protected static int AtMost(int count) => count == ALL ? int.MaxValue : count;

    /// <summary>The one record in which all removals of this use are counted.</summary>
    protected static RemovedAugmentRecord Removals(SkillActionInstanceInfo context) =>
        context.Participant.GetOrCreateDataByType<RemovedAugmentRecord>();
}
