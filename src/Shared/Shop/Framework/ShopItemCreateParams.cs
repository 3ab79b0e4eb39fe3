namespace MORV.Shared;

/// <summary>What a purchase says of the catalogue that its thing stands in.</summary>
public static class ShopItemCreateParams
{
    public const string CatalogDefinitionIDParam = "ShopItemCreateParams.CatalogDefinitionIDParam";

    /// <summary>0: none.</summary>
    public static int GetCatalogDefinitionID(this ItemCreateParams createParams) => createParams.GetParam(CatalogDefinitionIDParam, 0);

    public static void SetCatalogDefinitionID(this ItemCreateParams createParams, int catalogDefinitionID) =>
        createParams.SetParam(CatalogDefinitionIDParam, catalogDefinitionID);
}
