namespace MORV.Shared;

/// <summary>An authored value for one parameter of an animator.</summary>
public sealed class SerializedAnimationTrigger
{
    public VariableType m_varType = VariableType.Trigger;
    public string m_varName = "";
    public int m_intVarValue;
    public float m_floatVarValue;
    public bool m_boolVarValue;

    public enum VariableType { None, Trigger, Int, Float, Bool }
}

/// <summary>An animation that one fighter plays in place of a usual one, while the requirements pass.</summary>
public sealed class ConditionalAnimationTrigger
{
    public string m_replacedTrigger = "";
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTID;
    public SerializedAnimationTrigger m_replacementAnimation = new();
}
