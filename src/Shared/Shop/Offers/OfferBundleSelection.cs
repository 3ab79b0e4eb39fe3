namespace MORV.Shared;

/// <summary>The player's selection for one slot of an offer bundle.</summary>
/// <param name="Quantity">The quantity of the selected entry's item.</param>
/// <param name="ProductID">The SKU under which the item is granted.</param>
public record struct OfferBundleSelection(int Quantity, string BundleSKU, string ProductID)
{
    public readonly bool IsValid => Quantity >= 1 && !string.IsNullOrEmpty(BundleSKU) && !string.IsNullOrEmpty(ProductID);
}

/// <summary>Sent with the purchase of an offer bundle. It contains the selections for all slots.</summary>
public sealed class OfferBundleRequestData : VadivEdaRequest.RequestData
{
    private int m_offerBundleTemplateID;
    private OfferBundleSelection[]? m_offerBundleSelections;

    public int OfferBundleTemplateID { get => m_offerBundleTemplateID; set => m_offerBundleTemplateID = value; }

    /// <summary>Keeps a copy of the selections.</summary>
    public IReadOnlyList<OfferBundleSelection>? OfferBundleSelections
    {
        get => m_offerBundleSelections;
        set => m_offerBundleSelections = value is null ? null : [.. value];
    }

    public override bool IsValid => base.IsValid && !tid.IsNull(m_offerBundleTemplateID)
        && m_offerBundleSelections is [_, ..] && m_offerBundleSelections.All(selection => selection.IsValid);
}

/// <summary>The selections as parameters of a purchase, until it is sent.</summary>
public static class OfferBundleCreateParams
{
    public const string OfferBundleTemplateIDParam = "OfferBundleCreateParams.OfferBundleTemplateIDParam";
    public const string OfferBundleSelectionsParam = "OfferBundleCreateParams.OfferBundleSelectionsParam";

    /// <summary>0 if this isn't an offer bundle.</summary>
    public static int GetOfferBundleTemplateID(this ItemCreateParams createParams) => createParams.GetParam(OfferBundleTemplateIDParam, 0);

    public static void SetOfferBundleTemplateID(this ItemCreateParams createParams, int templateID) =>
        createParams.SetParam(OfferBundleTemplateIDParam, templateID);

    public static IReadOnlyList<OfferBundleSelection> GetOfferBundleSelections(this ItemCreateParams createParams) =>
        createParams.GetParam<IReadOnlyList<OfferBundleSelection>>(OfferBundleSelectionsParam, []);

    public static void SetOfferBundleSelections(this ItemCreateParams createParams, IEnumerable<OfferBundleSelection>? selections) =>
        createParams.SetParam(OfferBundleSelectionsParam, (IReadOnlyList<OfferBundleSelection>)[.. selections ?? []]);
}
