namespace MORV.Shared;

/// <summary>Which shops there are, and which stores stand in each, as written in <c>content/settings/shop.json</c>.</summary>
[CreateETLObjectType("shopgeneralsettings")]
public sealed class ShopGeneralSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/shop");

    /// <summary>Its catalogue has one entry for each VIP level, in the place that is the level.</summary>
    [TemplateIDField(typeof(MORVStoreTemplate))] public int m_vipStoreTemplateTID;

    [DataSheetField] [ReorderableListField] public List<ShopContentData> m_shops = [];

    /// <summary>How heroes look who are sold.</summary>
    [ReorderableListField] public List<SKUCombatantAssociation> m_skuCombatants = [];

    /// <summary>Behind a bundle that has no picture of its own.</summary>
    [TemplateIDField] public int m_defaultBundleBackgroundSpriteTID;

    public int VipStoreTemplateTID => m_vipStoreTemplateTID;
    public int DefaultBundleBackgroundSpriteTID => m_defaultBundleBackgroundSpriteTID;
    public IReadOnlyList<ShopContentData> Shops => m_shops;

    /// <summary>A store that stands in two shops comes twice.</summary>
    public IEnumerable<int> AllStoreTIDs => m_shops.SelectMany(shop => shop.m_stores);

    public ShopContentData? GetContentData(int index) => m_shops.ElementAtOrDefault(index);

    public ShopContentData? GetContentDataForStore(int storeTID) => m_shops.Find(shop => shop?.ContainsStore(storeTID) == true);

    /// <summary>The catalogue that sells the item, also if its time hasn't come; null: none does.</summary>
    public CatalogDefinitionTemplate? GetCatalogFromItem(AssetLoader loader, ItemDefinitionTemplate? itemDefTemplate) =>
        itemDefTemplate is null ? null : FindCatalog(loader, entry => entry.m_gameItemID == itemDefTemplate.TID);

    /// <inheritdoc cref="GetCatalogFromItem(AssetLoader, ItemDefinitionTemplate)"/>
    public CatalogDefinitionTemplate? GetCatalogFromItem(AssetLoader loader, string? bundleSKU) =>
        string.IsNullOrEmpty(bundleSKU) ? null : FindCatalog(loader, entry => entry.m_bundleSKU == bundleSKU);

    public SKUCombatantAssociation? GetSKUCombatantInfo(string sku) => m_skuCombatants.Find(hero => hero.m_sku == sku);

    /// <summary>0: none.</summary>
    public int GetSKUCombbatant(string sku) => GetSKUCombatantInfo(sku)?.m_combatantTID ?? tid.NULL;

    private CatalogDefinitionTemplate? FindCatalog(AssetLoader loader, Predicate<CatalogEntry> sells) => AllStoreTIDs
        .Select(loader.LoadAsset<StoreTemplate>).OfType<StoreTemplate>()
        .SelectMany(store => store.Configurations)
        .Select(config => loader.LoadAsset<CatalogDefinitionTemplate>(config.m_catalogDefinitionID))
        .FirstOrDefault(catalog => catalog?.m_contents.Exists(sells) == true);

    /// <summary>One shop: a screen with a tab for each store.</summary>
    [DataSheetObject(AllFields = true)]
    public sealed class ShopContentData : AutoPropertyBase
    {
        /// <summary>The place of the store that opens first.</summary>
        public int m_initialIndex;

        [TemplateIDField(typeof(MORVStoreTemplate))] public List<int> m_stores = [];

        public int InitialIndex => m_initialIndex;
        public IReadOnlyList<int> Stores => m_stores;

        public bool ContainsStore(int storeTID) => m_stores.Contains(storeTID);

        /// <summary>0: there is none.</summary>
        public int GetStoreByIndex(int index) => m_stores.ElementAtOrDefault(index);
    }

    /// <summary>The hero who is shown for a SKU.</summary>
    public sealed class SKUCombatantAssociation : AutoPropertyBase
    {
        /// <summary>Of the bundle that brings the hero.</summary>
        public string m_sku = "";

        [TemplateIDField(typeof(CombatantTemplate))] public int m_combatantTID;

        /// <summary>0: the hero's own.</summary>
        [TemplateIDField] public int m_offscreenRendererTID;

        /// <summary>Empty: the hero's own.</summary>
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
