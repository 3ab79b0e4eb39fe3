namespace MORV.Shared;

/// <summary>Grants items. Those that don't fit into the inventory are put into storage.</summary>
public sealed class MORVInventoryItemCreator : DefinitionCreator
{
    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] private readonly int m_itemTID;

    public override int TemplateTID => m_itemTID;

    public InventoryItemTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<InventoryItemTemplate>(m_itemTID);

    public override void Grant(GrantContext context, int amount)
    {
        var template = context.Session.Loader.Require<InventoryItemTemplate>(m_itemTID);
        var fitting = Math.Min(amount, context.Session.ItemsSaveData.GetRoomFor(template));
        for (var i = 0; i < fitting; i++)
            context.Changes.AddItem(template, context.Source, context.Bonus);
        if (fitting < amount)
            context.Changes.ChangeStorage(ProductID, amount - fitting, context.Source, context.Bonus);
        context.Changes.Events.PostEvent(new ItemAddedData(m_itemTID, amount, context.SourceTID, context.Session.Loader));
    }
}
