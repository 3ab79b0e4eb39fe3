namespace MORV.Shared;

/// <summary>A text that is the SKU of a product whose creator is of this kind.</summary>
public class SKUAttribute(Type creatorType) : FieldMarkerAttribute, IFieldCheck
{
    public SKUAttribute() : this(typeof(ItemCreator)) { }

    public Type CreatorType => creatorType;

    public void Check(ContentReport report, object owner, string field, object? value) =>
        ItemFactory.CheckSKU(creatorType, report, owner, field, value as string ?? "");
}

/// <summary>A text that is the SKU of a currency.</summary>
public sealed class CurrencyAttribute() : SKUAttribute(typeof(CurrencyCreator));
