namespace Platform.GameDataSheet;

public interface IClassNode
{
    [PublicAPI] int ObjectDefinitionID { get; set; }
}

/// <summary>An object. If the existing object has another class, it is replaced by a new one.</summary>
public class ClassNode : ObjectNode, IClassNode
{
    /// <summary>The id of the class definition.</summary>
    public int ID { get; set; }

    public int ObjectDefinitionID
    {
        get => ID;
        set => ID = value;
    }

    internal void UpdateObjectRecursive(SheetTemplate sheets, ObjectDefinition definition, object target)
    {
        foreach (var child in Children)
        {
            if (definition.FindNamedField(child.Name)?.FieldInfo is { } member)
                ApplySafely(child, sheets, new(member.FieldType, () => member.GetValue(target), value => member.SetValue(target, value)));
        }
    }

    private protected override void UpdateObjectInternal(SheetTemplate sheets, Slot slot)
    {
        if (sheets.FindObjectDefinition(ID) is not { ResolvedType: { IsAbstract: false } type } definition || !type.IsAssignableTo(slot.Type))
            return;
        var value = slot.Get() is { } present && present.GetType() == type ? present : DataContracts.Create(type);
        UpdateObjectRecursive(sheets, definition, value);
        slot.Set(value);
    }
}

public sealed class ClassListElementNode : ClassNode, IListElementNode
{
    public int Index { get; set; }
}
