namespace MORV.Shared;

/// <summary>The creator of an item. Pieces for which the inventory has no room go into storage.</summary>
public sealed class MORVInventoryItemCreator : DefinitionCreator
{
    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] public int m_itemTID;

    public override int TemplateTID => m_itemTID;

    public InventoryItemTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<InventoryItemTemplate>(m_itemTID);

    public override void Grant(GrantContext work, int amount)
    {
        var template = work.Session.Loader.Require<InventoryItemTemplate>(m_itemTID);
        var fitting = Math.Min(amount, work.Session.ItemsSaveData.GetRoomFor(template));
        for (var i = 0; i < fitting; i++)
            work.Changes.AddItem(template, work.Source, work.Bonus);
        if (fitting < amount)
            work.Changes.ChangeStorage(ProductID, amount - fitting, work.Source, work.Bonus);
        work.Changes.Events.PostEvent(new ItemAddedData(m_itemTID, amount, work.SourceTID, work.Session.Loader));
    }
}
