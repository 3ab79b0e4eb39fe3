using Newtonsoft.Json;

namespace Platform.GameDataSheet;

/// <summary>A node in the tree of changes to a template. If it doesn't match its target, it has no effect.</summary>
[Tagged]
public abstract class ObjectNode
{
    /// <summary>The name of the field to change, as used in the sheet.</summary>
    public string? Name { get; init; }

    /// <summary>The child nodes as read from the file. Some may be null.</summary>
    public List<ObjectNode?> Nodes { get; init; } = [];

    [JsonIgnore]
    public ObjectNode? Parent { get; private set; }

    public IEnumerable<ObjectNode> Children => Nodes.OfType<ObjectNode>();

    [PublicAPI] public int ChildCount => Nodes.Count;

    [PublicAPI] public ObjectNode? this[int index] => Nodes[index];

    /// <summary>Sets the parent of all nodes below this one.</summary>
    public void Initialize()
    {
        foreach (var child in Children)
        {
            child.Parent = this;
            child.Initialize();
        }
    }

    public virtual bool CanAddChild(ObjectNode? child) => child is { Parent: null } and not ObjectRootNode;

    [PublicAPI]
    public bool AddChild(ObjectNode? child)
    {
        if (!CanAddChild(child))
            return false;
        Nodes.Add(child);
        child!.Parent = this;
        return true;
    }

    public bool RemoveChild(ObjectNode? child) => child is not null && RemoveChildAtIndex(Nodes.IndexOf(child));

    public bool RemoveChildAtIndex(int index)
    {
        if (index < 0 || index >= Nodes.Count)
            return false;
        Nodes[index]?.Parent = null;
        Nodes.RemoveAt(index);
        return true;
    }

    [PublicAPI]
    public bool RemoveSelf() => Parent?.RemoveChild(this) ?? false;

    /// <summary>Finds a child by its field name, or by its index if this node is a list.</summary>
    [PublicAPI]
    public virtual ObjectNode? FindChildNode(string? fieldName, int listIndex = -1) =>
        string.IsNullOrEmpty(fieldName) ? null : Children.FirstOrDefault(child => child.Name == fieldName);

    public override string ToString() => Name ?? "";

    /// <summary>Applies a child node. As sheets are external data, an error in one node must not affect the others or the game.</summary>
    internal static void ApplySafely(ObjectNode child, SheetTemplate sheets, Slot slot)
    {
        try
        {
            child.UpdateObjectInternal(sheets, slot);
        }
        catch (Exception fault)
        {
            SheetTemplate.SubSys.Warning($"{child} can't be applied to the {slot.Type.Name}, which keeps its value", fault);
        }
    }

    private protected virtual void UpdateObjectInternal(SheetTemplate sheets, Slot slot)
    {
    }

    /// <summary>The target of a node: a field of an object, or an entry in a list.</summary>
    internal sealed record Slot(Type Type, Func<object?> Get, Action<object?> Set);
}

/// <summary>A node that represents an entry in a list.</summary>
public interface IListElementNode
{
    int Index { get; set; }
}
