using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Grants the items that the player has chosen for an offer bundle.</summary>
public abstract class OfferBundleCreator : ItemCreator
{
    [TemplateIDField(typeof(OfferBundleItemTemplate), Required = true)] public int m_offerBundleID;

    public override uint ID => (uint)m_offerBundleID;
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    /// <summary>Grants nothing, because a bundle is empty without a selection.</summary>
    public override void Grant(GrantContext context, int amount)
    {
    }

    /// <summary>Grants the selected items. Those without a creator are skipped.</summary>
    public void Grant(GrantContext context, IEnumerable<OfferBundleSelection> selections, int amount)
    {
        var contents = context.ForContents(this, m_offerBundleID);
        foreach (var pick in selections)
            contents.Grant(pick.ProductID, int.CreateSaturating((long)pick.Quantity * amount));
    }
}

/// <summary>The creator that this game uses. It shows the bundle as its selected items.</summary>
public sealed class MORVOfferBundleCreator : OfferBundleCreator, IHasMORVItemDefinition
{
    public MORVItemDefinitionTemplate? GetItemDefinition(AssetLoader loader) => loader.LoadAsset<OfferBundleItemTemplate>(m_offerBundleID);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(GetItemDefinition(session.Loader), quantity);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, ItemCreateParams createParams)
    {
        var picks = createParams.GetOfferBundleSelections();
        return picks.Count == 0
            ? base.CreateDisplayInfo(session, createParams)
            : [.. picks.SelectMany(pick => session.ItemFactory.GetCreator(pick.ProductID)
                ?.CreateDisplayInfo(session, pick.Quantity * createParams.Quantity) ?? [])];
    }
}
