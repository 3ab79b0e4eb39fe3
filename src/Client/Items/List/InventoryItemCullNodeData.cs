namespace MORV.Client;

/// <summary>An item of a long list, whether its tile is visible or not. Changes made here are shown at once if it is.</summary>
/// <param name="uiMarker">Tells the tile which list it belongs to.</param>
public sealed class InventoryItemCullNodeData(InventoryItemEntry.EntryInitData initData, int entryTID, string? uiMarker)
    : PoolCullNodeData<InventoryItemEntry>(entryTID)
{
    public override string NodeName => "InventoryItemCullNode";

    public InventoryItemEntry.EntryInitData InitData { get; } = initData;

    public string? InventoryID => InitData.SaveData?.InventoryID;

    [PublicAPI] public bool IsLocked => InitData.IsLocked;

    public bool Highlighted
    {
        get => InitData.Highlighted;
        set
        {
            InitData.Highlighted = value;
            Instance?.SetHighlighted(value);
        }
    }

    public bool Checked
    {
        get => InitData.Checked;
        set
        {
            InitData.Checked = value;
            Instance?.SetChecked(value);
        }
    }

    [PublicAPI]
    public bool GrayedOut
    {
        get => InitData.GrayedOut;
        set
        {
            InitData.GrayedOut = value;
            Instance?.SetGrayedOut(value, alsoLockedAnchors: false);
        }
    }

    public bool EnableSellLock
    {
        get => InitData.EnableSellLock;
        set
        {
            InitData.EnableSellLock = value;
            Instance?.RefreshSellModeLockStatus(value);
        }
    }

    public override bool Contains(object thing) => thing == InitData;

    public bool ContainsDescriptor(int descriptorTID) => InitData.ContainsDescriptor(descriptorTID);

    public void Refresh() => Instance?.Refresh();

    public void EmitSellFloatText() => Instance?.EmitSellFloatText();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(InitData, uiMarker);
    }
}
