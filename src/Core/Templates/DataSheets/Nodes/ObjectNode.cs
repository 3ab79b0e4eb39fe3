using Newtonsoft.Json;

namespace Platform.GameDataSheet;

/// <summary>A node in the tree of one template's overrides. One that doesn't fit what it meets changes nothing.</summary>
[Tagged]
public abstract class ObjectNode
{
    /// <summary>The sheet's name of the field that it sets.</summary>
    public string? Name { get; init; }

    /// <summary>As the file has them: there may be gaps.</summary>
    public List<ObjectNode?> Nodes { get; init; } = [];

    [JsonIgnore]
    public ObjectNode? Parent { get; private set; }

    public IEnumerable<ObjectNode> Children => Nodes.OfType<ObjectNode>();

    public int ChildCount => Nodes.Count;

    public ObjectNode? this[int index] => Nodes[index];

    /// <summary>Tells every node below it who its parent is.</summary>
    public void Initialize()
    {
        foreach (var child in Children)
        {
            child.Parent = this;
            child.Initialize();
        }
    }

    public virtual bool CanAddChild(ObjectNode? child) => child is { Parent: null } and not ObjectRootNode;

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

    public bool RemoveSelf() => Parent?.RemoveChild(this) ?? false;

    /// <summary>By its name; below a list, by its place.</summary>
    public virtual ObjectNode? FindChildNode(string? fieldName, int listIndex = -1) =>
        string.IsNullOrEmpty(fieldName) ? null : Children.FirstOrDefault(child => child.Name == fieldName);

    public override string ToString() => Name ?? "";

    /// <summary>Applies a child. Sheets come from outside: no fault of one node may stop the others, or the game.</summary>
    internal static void ApplySafely(ObjectNode child, SheetTemplate sheets, Slot slot)
    {
        try
        {
            child.UpdateObjectInternal(sheets, slot);
        }
        catch (Exception fault)
        {
            SheetTemplate.SubSys.Warning($"{child} doesn't fit a {slot.Type.Name}, which keeps its value", fault);
        }
    }

    private protected virtual void UpdateObjectInternal(SheetTemplate sheets, Slot slot)
    {
    }

    /// <summary>A field of an object or a place in a list.</summary>
    internal sealed record Slot(Type Type, Func<object?> Get, Action<object?> Set);
}

/// <summary>A node that stands for a place in a list.</summary>
public interface IListElementNode
{
    int Index { get; set; }
}
