namespace MORV.Shared;

/// <summary>Buys a product in a bundle. For a bundle with several products, a separate request is sent for each of them.</summary>
public sealed class PurchaseProductRequest : VadivEdaRequest
{
    /// <summary>The number of products, not of bundles: if a bundle of ten is bought twice, this is 20.</summary>
    public int m_quantity = 1;

    public string m_bundleSKU = "";
    public string m_productID = "";

    /// <summary>Identical for all products of a purchase.</summary>
    public string m_transRefNum = "";

    public override string EndPoint => "PurchaseProduct";

    public override bool IsValid => base.IsValid && m_quantity >= 1 && !string.IsNullOrEmpty(m_bundleSKU)
        && !string.IsNullOrEmpty(m_productID) && !string.IsNullOrEmpty(m_transRefNum);
}

/// <summary>The catalogue that contains the bundle.</summary>
public sealed class PurchaseCatalogEntryRequestData : VadivEdaRequest.RequestData
{
    public int m_catalogDefinitionID;

    public override bool IsValid => !tid.IsNull(m_catalogDefinitionID);
}
