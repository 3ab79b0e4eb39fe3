using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The SKU of an inventory card.</summary>
public sealed class CardCreator : DefinitionCreator
{
    [TemplateIDField(typeof(InventoryCardTemplate), Required = true)] private readonly int m_cardTID;

    public override int TemplateTID => m_cardTID;
    public override PurchaseType ETLPurchaseType => PurchaseType.Durable;

    public override void Grant(GrantContext context, int amount) => context.Changes.AddCards(m_cardTID, amount, context.Source);
}
