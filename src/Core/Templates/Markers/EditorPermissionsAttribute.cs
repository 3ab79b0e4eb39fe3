/// <summary>What an editor may do with the files of this class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class EditorPermissionsAttribute : Attribute
{
    public bool CanRename { get; set; }

    public bool CanCopy { get; set; }
}

/// <summary>An editor offers this class in place of its base.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ReplaceParentClassAttribute : Attribute
{
    /// <summary>In place of all its bases.</summary>
    public bool ReplaceInheritanceChain { get; set; }
}
