using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The SKU of a card for the hand.</summary>
public sealed class CardCreator : DefinitionCreator
{
    [TemplateIDField(typeof(InventoryCardTemplate), Required = true)] public int m_cardTID;

    public override int TemplateTID => m_cardTID;
    public override PurchaseType ETLPurchaseType => PurchaseType.Durable;

    public override void Grant(GrantContext work, int amount) => work.Changes.AddCards(m_cardTID, amount, work.Source);
}
