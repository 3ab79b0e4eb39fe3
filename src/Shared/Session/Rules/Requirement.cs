namespace MORV.Shared;

/// <summary>A condition that is defined in content files.</summary>
[DataSheetObject(AllFields = true)]
public abstract class Requirement : PolymorphicListEntry
{
    public enum OperatorType { And, Or }

    public bool m_applyNOT;

    /// <summary>The operator between this requirement and the next one in the list.</summary>
    public OperatorType m_operator;

    public bool ApplyNOT => m_applyNOT;
    public OperatorType Operator => m_operator;

    /// <summary>Whether the participant contains the data needed for the test. If it doesn't, the requirement isn't met, not even with NOT.</summary>
    public virtual bool ValidateRequirement(EventParticipant participant) => true;

    public virtual bool TestRequirement(EventParticipant participant) => true;

    /// <summary>Adds infos that describe the requirement to the player.</summary>
    public virtual void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) { }
}
