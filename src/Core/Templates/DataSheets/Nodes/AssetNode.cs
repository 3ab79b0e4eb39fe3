namespace Platform.GameDataSheet;

public interface IAssetNode
{
    [PublicAPI] int TID { get; set; }
}

/// <summary>A reference to another file.</summary>
public class AssetNode : ObjectNode, IAssetNode
{
    public int TID { get; set; }

    private protected override void UpdateObjectInternal(SheetTemplate sheets, Slot slot)
    {
        if (slot.Type == typeof(int))
            slot.Set(TID);
    }
}

public sealed class AssetListElementNode : AssetNode, IListElementNode
{
    public int Index { get; set; }
}
