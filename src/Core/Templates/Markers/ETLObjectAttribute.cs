/// <summary>The name under which objects of this class are exported to reports.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ETLObjectAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The type name under which templates of this class are exported to reports.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CreateETLObjectTypeAttribute(string etlType) : Attribute
{
    public string ObjectType => etlType;
}

/// <summary>The version of the exported format. It is increased whenever that changes.</summary>
[PublicAPI]
[AttributeUsage(AttributeTargets.Class)]
public sealed class ETLVersionAttribute(byte version = 1) : Attribute
{
    public byte Version => version;
}

/// <summary>Marks a member that is exported.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ETLDataAttribute : Attribute
{
    /// <summary>The name in the export. If null, the member's own name is used.</summary>
    public string? Name { get; set; }
}

/// <summary>Marks the member that contains the object's name for reports.</summary>
[PublicAPI]
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ETLDisplayNameAttribute : Attribute;

/// <summary>Marks a member that is exported in place of the template's id.</summary>
[PublicAPI]
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ETLCustomIDAttribute : Attribute;
