namespace MORV.Shared;

/// <summary>A predefined value for an animator parameter.</summary>
public sealed class SerializedAnimationTrigger : AutoPropertyBase
{
    private VariableType m_varType = VariableType.Trigger;
    private string m_varName = "";
    public int m_intVarValue;
    public float m_floatVarValue;
    public bool m_boolVarValue;

    public SerializedAnimationTrigger()
    {
    }

    public SerializedAnimationTrigger(VariableType type, string name, int intValue = 0, float floatValue = 0, bool boolValue = false)
    {
        m_varType = type;
        m_varName = name;
        m_intVarValue = intValue;
        m_floatVarValue = floatValue;
        m_boolVarValue = boolValue;
    }

    public SerializedAnimationTrigger(SerializedAnimationTrigger other)
        : this(other.VarType, other.VarName, other.IntVarValue, other.FloatVarValue, other.BoolVarValue)
    {
    }

    public enum VariableType { None, Trigger, Int, Float, Bool }

    public VariableType VarType => m_varType;
    public string VarName => m_varName;
    public int IntVarValue => m_intVarValue;
    public float FloatVarValue => m_floatVarValue;
    public bool BoolVarValue => m_boolVarValue;
}

/// <summary>An animation that a fighter plays in place of the usual one while the requirements are met.</summary>
public sealed class ConditionalAnimationTrigger
{
    private readonly string m_replacedTrigger = "";
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;
    private readonly SerializedAnimationTrigger m_replacementAnimation = new();

    public string ReplacedTrigger => m_replacedTrigger;
    public SerializedAnimationTrigger ReplacementAnimation => m_replacementAnimation;

    public bool TestRequirements(EventParticipant participant) => RequirementsHelper.TestRequirement(m_requirementsTID, participant);
}
