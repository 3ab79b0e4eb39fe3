/// <summary>For an export of the authored data to reports: objects of this class go there under this name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ETLObjectAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The templates of this class are exported as objects of this type.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CreateETLObjectTypeAttribute(string etlType) : Attribute
{
    public string ObjectType => etlType;
}

/// <summary>Raised when the exported form of the class changes.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ETLVersionAttribute(byte version = 1) : Attribute
{
    public byte Version => version;
}

/// <summary>The member is exported.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ETLDataAttribute : Attribute
{
    /// <summary>Null: under its own name.</summary>
    public string? Name { get; set; }
}

/// <summary>The member is what reports call the object.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ETLDisplayNameAttribute : Attribute;

/// <summary>The member is exported in place of the template's id.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ETLCustomIDAttribute : Attribute;
