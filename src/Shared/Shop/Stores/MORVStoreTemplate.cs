namespace MORV.Shared;

/// <summary>The game's own kind of store, with the look of its tab.</summary>
public sealed class MORVStoreTemplate : StoreTemplate
{
    [DataSheetField] public LocalizationText? m_name;
    [DataSheetField] public StoreLayout m_layout;

    /// <summary>The sign on its tab.</summary>
    public string m_icon = "shop";

    // The layouts of its rows; a hero has one of its own.
    [DataSheetField, TemplateIDField] public int m_itemEntryTemplateID;
    [DataSheetField, TemplateIDField] public int m_characterItemEntryTemplateID;

    public ResourcesState m_shopResourcesState = new();

    /// <summary>The activity or feature whose own market it is; 0: it stands in the shop.</summary>
    [DataSheetField, TemplateIDField] public int m_relatedFeatureTID;

    public enum StoreLayout { Horizontal, Grid, HorizontalCentered, BundleList }

    public LocalizationText? Name => m_name;
    public StoreLayout Layout => m_layout;
    public int ItemEntryTemplateID => m_itemEntryTemplateID;
    public int CharacterItemEntryTemplateID => m_characterItemEntryTemplateID;
    public ResourcesState ShopResourcesState => m_shopResourcesState;
}
