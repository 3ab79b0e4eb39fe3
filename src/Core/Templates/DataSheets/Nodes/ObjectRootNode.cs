namespace Platform.GameDataSheet;

/// <summary>All changes that a segment makes to a template or layout.</summary>
public sealed class ObjectRootNode : ObjectNode
{
    public int TID { get; init; }

    public override bool CanAddChild(ObjectNode? child) => child is IClassNode && base.CanAddChild(child);

    public override string ToString() => $"{TID}";

    /// <param name="partOf">Returns the part of the loaded object that has a given class: the object itself, one of its components, or null.</param>
    internal void UpdateObject(SheetTemplate sheets, Func<Type, object?> partOf)
    {
        foreach (var node in Children.OfType<ClassNode>())
        {
            if (sheets.FindObjectDefinition(node.ID) is { ResolvedType: { } type } definition && partOf(type) is { } target)
                node.UpdateObjectRecursive(sheets, definition, target);
        }
    }
}
