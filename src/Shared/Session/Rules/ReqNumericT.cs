namespace MORV.Shared;

/// <summary>A condition that compares a number of the context with an authored one.</summary>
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

    /// <summary>The number to compare; null when there is none, which fails the test.</summary>
    protected abstract T? GetNumericArgument(EventParticipant participant);
}

/// <summary>A comparison of fractions.</summary>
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
