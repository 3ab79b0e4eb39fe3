using Platform.GameDataSheet;

namespace MORV.Shared;

/// <summary>A bundle with one price whose contents the player picks, one thing for each slot.</summary>
public abstract class OfferBundleTemplate : TemplateObject, IShopAssetTemplate, ISegmentNotificationReceiver
{
    /// <summary>The catalogue whose first entry is the bundle itself: its price, its SKU, its limits.</summary>
    [TemplateIDField(typeof(CatalogDefinitionTemplate), Required = true)] public int m_catalogDefinitionID;

    [ReorderableListField] public List<Slot>? m_slots = [];

    public int CatalogDefinitionID => m_catalogDefinitionID;
    public IReadOnlyList<Slot>? Slots => m_slots;

    /// <summary>The first entry of its catalogue; null until <see cref="LoadTemplate"/>.</summary>
    [JsonIgnore]
    public CatalogEntry? BundleDefinition { get; set; }

    /// <returns>Null: the id is no offer bundle's.</returns>
    public static OfferBundleTemplate? LoadTemplate(int id, Func<int, IShopAssetTemplate?> loadAsset)
    {
        var template = loadAsset(id) as OfferBundleTemplate;

        // It is the same entry for everybody who shares the template.
        if (template is not null && loadAsset(template.m_catalogDefinitionID) is CatalogDefinitionTemplate catalog)
            template.BundleDefinition = catalog.Contents.FirstOrDefault();
        return template;
    }

    public void OnOverridesApplied(string segment) => BundleDefinition?.OnOverridesApplied(segment);

    public sealed class Slot
    {
        /// <summary>What can be picked here.</summary>
        [TemplateIDField(typeof(CatalogDefinitionTemplate), Required = true)] public int m_catalogDefinitionID;

        /// <summary>The look of the slot.</summary>
        public Rarity m_frameRarity;

        public enum Rarity { Common, Uncommon, Rare, Epic, Legendary, Chase }

        public int CatalogDefinitionID => m_catalogDefinitionID;
        public Rarity FrameRarity => m_frameRarity;
    }
}

/// <summary>The game's own kind of offer bundle.</summary>
[CreateETLObjectType("morvofferbundle")]
public sealed class MORVOfferBundleTemplate : OfferBundleTemplate;

/// <summary>The product that an offer bundle is sold as.</summary>
public sealed class OfferBundleItemTemplate : MORVItemDefinitionTemplate;
