/// <summary>What an editor may do with the files of this class.</summary>
[PublicAPI]
[AttributeUsage(AttributeTargets.Class)]
public sealed class EditorPermissionsAttribute : Attribute
{
    public bool CanRename { get; set; }

    public bool CanCopy { get; set; }
}

/// <summary>Makes an editor offer this class instead of its base class.</summary>
[PublicAPI]
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ReplaceParentClassAttribute : Attribute
{
    /// <summary>Whether it replaces all of its base classes, not only the direct one.</summary>
    public bool ReplaceInheritanceChain { get; set; }
}
