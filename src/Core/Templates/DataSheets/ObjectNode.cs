using System.Collections;
using System.Globalization;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Platform.GameDataSheet;

/// <summary>A node in the tree of one template's overrides. One that doesn't fit what it meets changes nothing.</summary>
[Tagged]
public abstract class ObjectNode
{
    /// <summary>The sheet's name of the field that it sets.</summary>
    public string? Name { get; init; }

    public List<ObjectNode> Nodes { get; init; } = [];

    internal virtual void Apply(SheetTemplate sheets, Slot slot)
    {
    }

    /// <summary>A field of an object or a place in a list.</summary>
    internal sealed record Slot(Type Type, Func<object?> Get, Action<object?> Set);
}

/// <summary>A node that stands for a place in a list.</summary>
public interface IListElementNode
{
    int Index { get; }
}

/// <summary>All that one segment changes in one template.</summary>
public sealed class ObjectRootNode : ObjectNode
{
    public int TID { get; init; }

    internal void UpdateObject(SheetTemplate sheets, TemplateObject template)
    {
        foreach (var node in Nodes.OfType<ClassNode>())
        {
            if (sheets.FindObjectDefinition(node.ID) is { ResolvedType: { } type } definition && type.IsInstanceOfType(template))
                node.ApplyChildren(sheets, definition, template);
        }
    }
}

/// <summary>An object. One of another class that stands there makes way for a new one.</summary>
public class ClassNode : ObjectNode
{
    /// <summary>Of the class's definition.</summary>
    public int ID { get; init; }

    internal override void Apply(SheetTemplate sheets, Slot slot)
    {
        if (sheets.FindObjectDefinition(ID) is not { ResolvedType: { IsAbstract: false } type } definition || !type.IsAssignableTo(slot.Type))
            return;
        var value = slot.Get() is { } present && present.GetType() == type ? present : DataContracts.Create(type);
        ApplyChildren(sheets, definition, value);
        slot.Set(value);
    }

    internal void ApplyChildren(SheetTemplate sheets, ObjectDefinition definition, object target)
    {
        foreach (var child in Nodes)
        {
            if (sheets.FindNamedField(definition, child.Name) is { PropertyType: { } type, ValueProvider: { } member })
                child.Apply(sheets, new(type, () => member.GetValue(target), value => member.SetValue(target, value)));
        }
    }
}

/// <summary>A list, and changes to its entries.</summary>
public sealed class ListNode : ObjectNode
{
    /// <summary>-1 keeps the length.</summary>
    public int Size { get; init; } = -1;

    internal override void Apply(SheetTemplate sheets, Slot slot)
    {
        if (!slot.Type.IsAssignableTo(typeof(IList)) || slot.Type.IsArray
            || DataContracts.Instance.ResolveContract(slot.Type) is not JsonArrayContract { CollectionItemType: { } itemType })
            return;
        var list = (IList)(slot.Get() ?? DataContracts.Create(slot.Type));
        slot.Set(list);
        while (Size >= 0 && list.Count > Size)
            list.RemoveAt(list.Count - 1);
        PadTo(Size);
        foreach (var child in Nodes)
        {
            if (child is IListElementNode { Index: >= 0 and var index })
                child.Apply(sheets, new(itemType, () => index < list.Count ? list[index] : null, value => Put(index, value)));
        }

        void Put(int index, object? value)
        {
            PadTo(index + 1);
            list[index] = value;
        }

        void PadTo(int count)
        {
            while (list.Count < count)
                list.Add(itemType.IsValueType ? Activator.CreateInstance(itemType) : null);
        }
    }
}

/// <summary>A plain value, written as text.</summary>
public class FieldNode : ObjectNode
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("GameDataSheet");

    public string? Data { get; init; }

    internal override void Apply(SheetTemplate sheets, Slot slot)
    {
        // An empty cell keeps the authored number.
        if (string.IsNullOrEmpty(Data) && slot.Type.IsValueType)
            return;
        try
        {
            slot.Set(slot.Type.IsPrimitive
                ? Convert.ChangeType(Data, slot.Type, CultureInfo.InvariantCulture)
                : PlainValues.Read(new JValue(Data), slot.Type, null));
        }
        catch (Exception fault) when (PlainValues.IsMisfit(fault))
        {
            sm_log.Warning($"{Name} keeps its value: \"{Data}\" is no {slot.Type.Name}");
        }
    }
}

/// <summary>A reference to another file.</summary>
public class AssetNode : ObjectNode
{
    public int TID { get; init; }

    internal override void Apply(SheetTemplate sheets, Slot slot)
    {
        if (slot.Type == typeof(int))
            slot.Set(TID);
    }
}

public sealed class ClassListElementNode : ClassNode, IListElementNode
{
    public int Index { get; init; }
}

public sealed class FieldListElementNode : FieldNode, IListElementNode
{
    public int Index { get; init; }
}

public sealed class AssetListElementNode : AssetNode, IListElementNode
{
    public int Index { get; init; }
}
