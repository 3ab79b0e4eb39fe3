namespace MORV.Shared;

/// <summary>An authored condition.</summary>
[DataSheetObject(AllFields = true)]
public abstract class Requirement : PolymorphicListEntry
{
    public enum OperatorType { And, Or }

    public bool m_applyNOT;

    /// <summary>Joins this requirement to the next one of its list.</summary>
    public OperatorType m_operator;

    public bool ApplyNOT => m_applyNOT;
    public OperatorType Operator => m_operator;

    /// <summary>Whether the participant has what the test needs. If not, the requirement fails, also with NOT.</summary>
    public virtual bool ValidateRequirement(EventParticipant participant) => true;

    public virtual bool TestRequirement(EventParticipant participant) => true;

    /// <summary>Adds what describes the condition to a player.</summary>
    public virtual void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) { }
}
