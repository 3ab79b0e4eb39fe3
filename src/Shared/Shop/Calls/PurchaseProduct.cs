namespace MORV.Shared;

/// <summary>Asks for one product of a bundle that the player buys. A bundle of several asks once for each of them.</summary>
public sealed class PurchaseProductRequest : VadivEdaRequest
{
    /// <summary>Of the product: a bundle of ten that is bought twice asks for 20.</summary>
    public int m_quantity = 1;

    public string m_bundleSKU = "";
    public string m_productID = "";

    /// <summary>The same for all products of one purchase.</summary>
    public string m_transRefNum = "";

    public override string EndPoint => "PurchaseProduct";

    public override bool IsValid => base.IsValid && m_quantity >= 1 && !string.IsNullOrEmpty(m_bundleSKU)
        && !string.IsNullOrEmpty(m_productID) && !string.IsNullOrEmpty(m_transRefNum);
}

/// <summary>The catalogue in which the bundle stands.</summary>
public sealed class PurchaseCatalogEntryRequestData : VadivEdaRequest.RequestData
{
    public int m_catalogDefinitionID;

    public override bool IsValid => !tid.IsNull(m_catalogDefinitionID);
}
