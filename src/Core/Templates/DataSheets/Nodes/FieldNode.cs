using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.GameDataSheet;

public interface IFieldNode
{
    [PublicAPI] string? Data { get; set; }
}

/// <summary>A simple value, as text.</summary>
public class FieldNode : ObjectNode, IFieldNode
{
    public string? Data { get; set; }

    public override bool CanAddChild(ObjectNode? child) => false;

    public override string ToString() => $"{Name} : Data=\"{Data}\"";

    private protected override void UpdateObjectInternal(SheetTemplate sheets, Slot slot)
    {
        if (slot.Type == typeof(string))
            slot.Set(Data ?? "");
        // Unless the field is a text, an empty cell doesn't change it.
        else if (string.IsNullOrEmpty(Data))
            return;
        else if (slot.Type.IsPrimitive)
            slot.Set(Convert.ChangeType(Data, slot.Type, CultureInfo.InvariantCulture));
        else
            slot.Set(ContentValueReader.Read(new JValue(Data), slot.Type, null));
    }
}

public sealed class FieldListElementNode : FieldNode, IListElementNode
{
    public int Index { get; set; }
}
