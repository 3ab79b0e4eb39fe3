using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Stands behind the SKU of an offer bundle, which gives what the player has picked.</summary>
public abstract class OfferBundleCreator : ItemCreator
{
    [TemplateIDField(typeof(OfferBundleItemTemplate), Required = true)] public int m_offerBundleID;

    public override uint ID => (uint)m_offerBundleID;
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    /// <summary>Nothing: without picks it is an empty box.</summary>
    public override void Grant(GrantContext work, int amount)
    {
    }

    /// <summary>A pick without a creator is left out; the others still come.</summary>
    public void Grant(GrantContext work, IEnumerable<OfferBundleSelection> selections, int amount)
    {
        var contents = work.ForContents(this) with { SourceTID = m_offerBundleID };
        foreach (var pick in selections)
            contents.Grant(pick.ProductID, int.CreateSaturating((long)pick.Quantity * amount));
    }
}

/// <summary>The game's own kind, shown as its picks.</summary>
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
