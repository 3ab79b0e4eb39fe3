namespace MORV.Shared;

/// <summary>The catalogue from which an item is bought, as a parameter of the purchase.</summary>
public static class ShopItemCreateParams
{
    public const string CatalogDefinitionIDParam = "ShopItemCreateParams.CatalogDefinitionIDParam";

    /// <summary>0 for none.</summary>
    public static int GetCatalogDefinitionID(this ItemCreateParams createParams) => createParams.GetParam(CatalogDefinitionIDParam, 0);

    public static void SetCatalogDefinitionID(this ItemCreateParams createParams, int catalogDefinitionID) =>
        createParams.SetParam(CatalogDefinitionIDParam, catalogDefinitionID);
}
