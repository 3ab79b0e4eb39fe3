namespace MORV.Shared;

/// <summary>The shops of the game and their stores, as defined in <c>content/settings/shop.json</c>.</summary>
[CreateETLObjectType("shopgeneralsettings")]
public sealed class ShopGeneralSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/shop");

    /// <summary>A store whose catalogue has an entry for each VIP level, with the level as its position.</summary>
    [TemplateIDField(typeof(MORVStoreTemplate))] private readonly int m_vipStoreTemplateTID;

    [DataSheetField] [ReorderableListField] private readonly List<ShopContentData> m_shops = [];

    /// <summary>The appearance of heroes who are for sale.</summary>
    [ReorderableListField] public List<SKUCombatantAssociation> m_skuCombatants = [];

    /// <summary>The background of bundles without a picture of their own.</summary>
    [TemplateIDField] private readonly int m_defaultBundleBackgroundSpriteTID;

    public int VipStoreTemplateTID => m_vipStoreTemplateTID;
    public int DefaultBundleBackgroundSpriteTID => m_defaultBundleBackgroundSpriteTID;
    public IReadOnlyList<ShopContentData> Shops => m_shops;

    /// <summary>A store that is part of two shops is included twice.</summary>
    public IEnumerable<int> AllStoreTIDs => m_shops.OfType<ShopContentData>().SelectMany(shop => shop.Stores);

    public ShopContentData? GetContentData(int index) => m_shops.ElementAtOrDefault(index);

    public ShopContentData? GetContentDataForStore(int storeTID) => m_shops.Find(shop => shop?.ContainsStore(storeTID) == true);

    /// <summary>Returns the catalogue that contains the item, even if it isn't available at the moment, or null if there is none.</summary>
    [PublicAPI]
    public CatalogDefinitionTemplate? GetCatalogFromItem(AssetLoader loader, ItemDefinitionTemplate? itemDefTemplate) =>
        itemDefTemplate is null ? null : FindCatalog(loader, entry => entry.GameItemID == itemDefTemplate.TID);

    /// <inheritdoc cref="GetCatalogFromItem(AssetLoader, ItemDefinitionTemplate)"/>
    public CatalogDefinitionTemplate? GetCatalogFromItem(AssetLoader loader, string? bundleSKU) =>
        string.IsNullOrEmpty(bundleSKU) ? null : FindCatalog(loader, entry => entry.BundleSKU == bundleSKU);

    public SKUCombatantAssociation? GetSKUCombatantInfo(string sku) => m_skuCombatants.Find(hero => hero.SKU == sku);

    /// <summary>0 for none.</summary>
    public int GetSKUCombbatant(string sku) => GetSKUCombatantInfo(sku)?.CombatantTID ?? tid.NULL;

    private CatalogDefinitionTemplate? FindCatalog(AssetLoader loader, Func<CatalogEntry, bool> sells) => AllStoreTIDs
        .Select(loader.LoadAsset<StoreTemplate>).OfType<StoreTemplate>()
        .SelectMany(store => store.Configurations)
        .Select(config => loader.LoadAsset<CatalogDefinitionTemplate>(config.CatalogDefinitionID))
        .FirstOrDefault(catalog => catalog?.Contents.Any(sells) == true);

    /// <summary>A shop, which is a screen with a tab for each store.</summary>
    [DataSheetObject(AllFields = true)]
    public sealed class ShopContentData : AutoPropertyBase
    {
        /// <summary>The index of the store that is shown first.</summary>
        private readonly int m_initialIndex;

        [TemplateIDField(typeof(MORVStoreTemplate))] private readonly List<int> m_stores = [];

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
        private readonly string m_sku = "";

        [TemplateIDField(typeof(CombatantTemplate))] private readonly int m_combatantTID;

        /// <summary>0 to use the hero's own.</summary>
        [TemplateIDField] private readonly int m_offscreenRendererTID;

        /// <summary>Empty to use the hero's own.</summary>
        private readonly LocalizationText m_overrideDesc = new();

        private readonly SerializedAnimationTrigger? m_animationTrigger;

        /// <summary>In seconds.</summary>
        private readonly float m_animationTriggerDelay;

        public string SKU => m_sku;
        public int CombatantTID => m_combatantTID;
        public int OffscreenRendererTID => m_offscreenRendererTID;
        public LocalizationText OverrideDesc => m_overrideDesc;
        public SerializedAnimationTrigger? AnimationTrigger => m_animationTrigger;
        public float AnimationTriggerDelay => m_animationTriggerDelay;
    }
}
