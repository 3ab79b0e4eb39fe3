namespace MORV.Shared;

/// <summary>A requirement that compares a number from the context with a fixed one.</summary>
[DataSheetObject(AllFields = true)]
public abstract class ReqNumericT<T> : Requirement where T : struct, INumber<T>
{
    public T m_numericValue;
    public OPERATOR_TYPE m_operatorType = OPERATOR_TYPE.OPERATOR_UNKNOWN;

    public override bool TestRequirement(EventParticipant participant) => TestNumeric(participant);

    public virtual bool TestNumeric(EventParticipant participant) =>
        GetNumericArgument(participant) is { } argument && m_operatorType switch
        {
            OPERATOR_TYPE.OPERATOR_EQUALS => argument == m_numericValue,
            OPERATOR_TYPE.OPERATOR_GREATER_THAN => argument > m_numericValue,
            OPERATOR_TYPE.OPERATOR_LESS_THAN => argument < m_numericValue,
            OPERATOR_TYPE.OPERATOR_GREATER_THAN_EQ => argument >= m_numericValue,
            OPERATOR_TYPE.OPERATOR_LESS_THAN_EQ => argument <= m_numericValue,
            _ => false,
        };

    /// <summary>Returns the number to compare, or null if there is none, in which case the requirement isn't met.</summary>
    protected abstract T? GetNumericArgument(EventParticipant participant);
}

/// <summary>A comparison of floating-point numbers.</summary>
public abstract class ReqNumeric : ReqNumericT<float>;

public enum OPERATOR_TYPE
{
    OPERATOR_UNKNOWN = -1,
    OPERATOR_EQUALS,
    OPERATOR_GREATER_THAN,
    OPERATOR_LESS_THAN,
    OPERATOR_GREATER_THAN_EQ,
    OPERATOR_LESS_THAN_EQ,
}
