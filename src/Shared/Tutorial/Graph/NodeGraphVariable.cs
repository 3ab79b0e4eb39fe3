namespace MORV.Shared;

/// <summary>A value that a graph remembers while it runs.</summary>
public sealed class NodeGraphVariable : AutoPropertyBase
{
    private VariableType m_type;
    private string m_name = "";
    private int m_intValue;
    private float m_floatValue;
    private bool m_boolValue;

    public NodeGraphVariable()
    {
    }

    public NodeGraphVariable(NodeGraphVariable other) => CopyValues(other);

    public NodeGraphVariable(VariableType type, string name, int intValue, float floatValue, bool boolValue)
    {
        m_type = type;
        m_name = name;
        m_intValue = intValue;
        m_floatValue = floatValue;
        m_boolValue = boolValue;
    }

    public enum VariableType { Int, Float, Bool }

    public VariableType Type => m_type;
    public string Name => m_name;
    public int IntValue => m_intValue;
    public float FloatValue => m_floatValue;
    public bool BoolValue => m_boolValue;

    /// <summary>Compares name, type and the value of that type. Two nulls are equal.</summary>
    public static bool IsEqual(NodeGraphVariable? a, NodeGraphVariable? b) => a is null || b is null
        ? a == b
        : a.m_name == b.m_name && a.m_type == b.m_type && a.m_type switch
        {
            VariableType.Int => a.m_intValue == b.m_intValue,
            VariableType.Float => a.m_floatValue == b.m_floatValue,
            _ => a.m_boolValue == b.m_boolValue,
        };

    public void CopyValues(NodeGraphVariable other)
    {
        m_type = other.m_type;
        m_name = other.m_name;
        m_intValue = other.m_intValue;
        m_floatValue = other.m_floatValue;
        m_boolValue = other.m_boolValue;
    }

    /// <summary>Ignores a value of another name or type.</summary>
    public void SetTo(NodeGraphVariable? value)
    {
        if (value?.m_type == m_type && value.m_name == m_name)
            CopyValues(value);
    }
}
