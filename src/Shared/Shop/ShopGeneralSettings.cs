namespace MORV.Shared;

/// <summary>The shops of the game and their stores, as defined in <c>content/settings/shop.json</c>.</summary>
[CreateETLObjectType("shopgeneralsettings")]
public sealed class ShopGeneralSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/shop");

    /// <summary>A store whose catalogue has an entry for each VIP level, with the level as its position.</summary>
    [TemplateIDField(typeof(MORVStoreTemplate))] public int m_vipStoreTemplateTID;

    [DataSheetField] [ReorderableListField] public List<ShopContentData> m_shops = [];

    /// <summary>The appearance of heroes who are for sale.</summary>
    [ReorderableListField] public List<SKUCombatantAssociation> m_skuCombatants = [];

    /// <summary>The background of bundles without a picture of their own.</summary>
    [TemplateIDField] public int m_defaultBundleBackgroundSpriteTID;

    public int VipStoreTemplateTID => m_vipStoreTemplateTID;
    public int DefaultBundleBackgroundSpriteTID => m_defaultBundleBackgroundSpriteTID;
    public IReadOnlyList<ShopContentData> Shops => m_shops;

    /// <summary>A store that is part of two shops is included twice.</summary>
    public IEnumerable<int> AllStoreTIDs => m_shops.OfType<ShopContentData>().SelectMany(shop => shop.m_stores);

    public ShopContentData? GetContentData(int index) => m_shops.ElementAtOrDefault(index);

    public ShopContentData? GetContentDataForStore(int storeTID) => m_shops.Find(shop => shop?.ContainsStore(storeTID) == true);

    /// <summary>Returns the catalogue that contains the item, even if it isn't available at the moment, or null if there is none.</summary>
    public CatalogDefinitionTemplate? GetCatalogFromItem(AssetLoader loader, ItemDefinitionTemplate? itemDefTemplate) =>
        itemDefTemplate is null ? null : FindCatalog(loader, entry => entry.m_gameItemID == itemDefTemplate.TID);

    /// <inheritdoc cref="GetCatalogFromItem(AssetLoader, ItemDefinitionTemplate)"/>
    public CatalogDefinitionTemplate? GetCatalogFromItem(AssetLoader loader, string? bundleSKU) =>
        string.IsNullOrEmpty(bundleSKU) ? null : FindCatalog(loader, entry => entry.m_bundleSKU == bundleSKU);

    public SKUCombatantAssociation? GetSKUCombatantInfo(string sku) => m_skuCombatants.Find(hero => hero.m_sku == sku);

    /// <summary>0 for none.</summary>
    public int GetSKUCombbatant(string sku) => GetSKUCombatantInfo(sku)?.m_combatantTID ?? tid.NULL;

    private CatalogDefinitionTemplate? FindCatalog(AssetLoader loader, Func<CatalogEntry, bool> sells) => AllStoreTIDs
        .Select(loader.LoadAsset<StoreTemplate>).OfType<StoreTemplate>()
        .SelectMany(store => store.Configurations)
        .Select(config => loader.LoadAsset<CatalogDefinitionTemplate>(config.m_catalogDefinitionID))
        .FirstOrDefault(catalog => catalog?.Contents.Any(sells) == true);

    /// <summary>A shop, which is a screen with a tab for each store.</summary>
    [DataSheetObject(AllFields = true)]
    public sealed class ShopContentData : AutoPropertyBase
    {
        /// <summary>The index of the store that is shown first.</summary>
        public int m_initialIndex;

        [TemplateIDField(typeof(MORVStoreTemplate))] public List<int> m_stores = [];

        public int InitialIndex => m_initialIndex;
        public IReadOnlyList<int> Stores => m_stores;

        public bool ContainsStore(int storeTID) => m_stores.Contains(storeTID);

        /// <summary>0 if there is none.</summary>
        public int GetStoreByIndex(int index) => m_stores.ElementAtOrDefault(index);
    }

    /// <summary>The hero who is shown for a SKU.</summary>
    public sealed class SKUCombatantAssociation : AutoPropertyBase
    {
        /// <summary>The SKU of the bundle that contains the hero.</summary>
        public string m_sku = "";

        [TemplateIDField(typeof(CombatantTemplate))] public int m_combatantTID;

        /// <summary>0 to use the hero's own.</summary>
        [TemplateIDField] public int m_offscreenRendererTID;

        /// <summary>Empty to use the hero's own.</summary>
        public LocalizationText m_overrideDesc = new();

        public SerializedAnimationTrigger? m_animationTrigger;

        /// <summary>In seconds.</summary>
        public float m_animationTriggerDelay;

        public string SKU => m_sku;
        public int CombatantTID => m_combatantTID;
        public int OffscreenRendererTID => m_offscreenRendererTID;
        public LocalizationText OverrideDesc => m_overrideDesc;
        public SerializedAnimationTrigger? AnimationTrigger => m_animationTrigger;
        public float AnimationTriggerDelay => m_animationTriggerDelay;
    }
}
