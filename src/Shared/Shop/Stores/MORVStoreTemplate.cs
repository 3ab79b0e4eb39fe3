namespace MORV.Shared;

/// <summary>A store with the additional settings of this game, such as the appearance of its tab.</summary>
public sealed class MORVStoreTemplate : StoreTemplate
{
    [DataSheetField] private readonly LocalizationText? m_name;
    [DataSheetField] private readonly StoreLayout m_layout;

    /// <summary>The icon on its tab.</summary>
    public string m_icon = "shop";

    // The layouts of its entries. Heroes have a separate one.
    [DataSheetField, TemplateIDField] private readonly int m_itemEntryTemplateID;
    [DataSheetField, TemplateIDField] private readonly int m_characterItemEntryTemplateID;

    [DataSheetField] private readonly ResourcesState m_shopResourcesState = new();

    /// <summary>The activity or feature that the store belongs to; 0 if it is part of the shop.</summary>
    [DataSheetField, TemplateIDField] public int m_relatedFeatureTID;

    public enum StoreLayout { Horizontal, Grid, HorizontalCentered, BundleList }

    public LocalizationText? Name => m_name;
    public StoreLayout Layout => m_layout;
    public int ItemEntryTemplateID => m_itemEntryTemplateID;
    public int CharacterItemEntryTemplateID => m_characterItemEntryTemplateID;
    public ResourcesState ShopResourcesState => m_shopResourcesState;
}
