using System.Collections;

namespace Platform.GameDataSheet;

/// <summary>The size of a list, and changes to its entries.</summary>
public sealed class ListNode : ObjectNode
{
    /// <summary>The maximum size and index. Anything larger must be an error, and could exhaust the memory.</summary>
    public const int MAX_SIZE = 10_000;

    /// <summary>The new length of the list, or -1 to keep the current one.</summary>
    public int Size { get; set; } = -1;

    public override bool CanAddChild(ObjectNode? child) => child is IListElementNode { Index: >= 0 } && base.CanAddChild(child);

    public override ObjectNode? FindChildNode(string? fieldName, int listIndex = -1) =>
        Children.FirstOrDefault(child => (child as IListElementNode)?.Index == listIndex);

    public override string ToString() => $"{Name} {Size}";

    private protected override void UpdateObjectInternal(SheetTemplate sheets, Slot slot)
    {
        if (Size > MAX_SIZE || FieldDefinition.ItemTypeOf(slot.Type) is not { } itemType)
            return;
        var list = (IList)(slot.Get() ?? DataContracts.Create(slot.Type));
        slot.Set(list);
        while (Size >= 0 && list.Count > Size)
            list.RemoveAt(list.Count - 1);
        PadTo(Size);
        foreach (var child in Children)
        {
            if (child is IListElementNode { Index: >= 0 and < MAX_SIZE and var index })
                ApplySafely(child, sheets, new(itemType, () => index < list.Count ? list[index] : null, value => Put(index, value)));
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
