namespace MORV.Shared;

/// <summary>Marks a string as the SKU of a product with a certain class of creator.</summary>
public class SKUAttribute(Type creatorType) : FieldMarkerAttribute, IFieldCheck
{
    public SKUAttribute() : this(typeof(ItemCreator)) { }

    public Type CreatorType => creatorType;

    public void Check(ContentReport report, object owner, string field, object? value) =>
        ItemFactory.CheckSKU(creatorType, report, owner, field, value as string ?? "");
}

/// <summary>Marks a string as the SKU of a currency.</summary>
public sealed class CurrencyAttribute() : SKUAttribute(typeof(CurrencyCreator));
