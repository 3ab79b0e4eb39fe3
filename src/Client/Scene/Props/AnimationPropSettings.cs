namespace MORV.Client;

/// <summary>What a model only carries during some animations. Defined in <c>content/props</c>.</summary>
[CreateETLObjectType("animationpropsettings")]
public sealed class AnimationPropSettings : TemplateObject
{
    [ReorderableListField] private readonly List<PropSpawnInfo> m_props = [];
    [ReorderableListField] private readonly List<PropAnimationTrigger> m_propAnims = [];
    [ReorderableListField] private readonly List<PropConnectedObject> m_connectedObjects = [];

    public IReadOnlyList<PropSpawnInfo> Props => m_props;
    public IReadOnlyList<PropAnimationTrigger> PropAnims => m_propAnims;
    public IReadOnlyList<PropConnectedObject> ConnectedObjects => m_connectedObjects;

    [PublicAPI]
    public PropConnectedObject? GetConnectedObject(string name) => m_connectedObjects.Find(connected => connected.m_name == name);
}

/// <summary>Whether a prop becomes a child of its node, or is only placed at the node's position.</summary>
public enum PropAnchoring { Parent, World }

/// <summary>One prop of a group. Two are equal if they have the same group and the same node.</summary>
public sealed class PropSpawnInfo : AutoPropertyBase
{
    /// <summary>The name of the group. It's found regardless of upper and lower case.</summary>
    public string m_name = "";

    [TemplateIDField] public int m_propTID;
    public string m_parentName = "";
    public PropAnchoring m_anchoring;

    public string ObjectName => m_name.ToLowerInvariant();

    public bool IsValid => m_name.Length > 0 && m_parentName.Length > 0 && m_propTID != tid.NULL;

    public override bool Equals(object? other) => other is PropSpawnInfo it && it.m_name == m_name && it.m_parentName == m_parentName;

    public override int GetHashCode() => HashCode.Combine(m_name, m_parentName);
}

/// <summary>A named parameter value that is set on all props of a group.</summary>
public sealed class PropAnimationTrigger : AutoPropertyBase
{
    public string m_propAnimName = "", m_propName = "";
    public SerializedAnimationTrigger m_animTriggerInfo = new();

    public bool IsValid => m_propAnimName.Length > 0 && m_propName.Length > 0
        && m_animTriggerInfo is { VarName.Length: > 0, VarType: not SerializedAnimationTrigger.VariableType.None };
}

/// <summary>A named node of the model that can be switched on and off.</summary>
public sealed class PropConnectedObject : SingleLineAutoProperty
{
    public string m_name = "", m_connectedObjectName = "";

    public bool IsValid => m_name.Length > 0 && m_connectedObjectName.Length > 0;
}
