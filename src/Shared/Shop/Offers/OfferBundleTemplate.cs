using Platform.GameDataSheet;

namespace MORV.Shared;

/// <summary>A bundle with a fixed price whose contents the player chooses, one item for each slot.</summary>
public abstract class OfferBundleTemplate : TemplateObject, IShopAssetTemplate, ISegmentNotificationReceiver
{
    /// <summary>The catalogue whose first entry defines the price, the SKU and the limits of the bundle itself.</summary>
    [TemplateIDField(typeof(CatalogDefinitionTemplate), Required = true)] private readonly int m_catalogDefinitionID;

    [ReorderableListField] private readonly List<Slot>? m_slots = [];

    public int CatalogDefinitionID => m_catalogDefinitionID;
    public IReadOnlyList<Slot>? Slots => m_slots;

    /// <summary>The first entry of the catalogue, or null until <see cref="LoadTemplate"/> has been called.</summary>
    [JsonIgnore]
    public CatalogEntry? BundleDefinition { get; set; }

    /// <returns>Null if the id isn't that of an offer bundle.</returns>
    public static OfferBundleTemplate? LoadTemplate(int id, Func<int, IShopAssetTemplate?> loadAsset)
    {
        var template = loadAsset(id) as OfferBundleTemplate;

        // Setting this on a shared template is safe, because the entry is the same for everybody who uses it.
        if (template is not null && loadAsset(template.m_catalogDefinitionID) is CatalogDefinitionTemplate catalog)
            template.BundleDefinition = catalog.Contents.FirstOrDefault();
        return template;
    }

    public void OnOverridesApplied(string segment) => BundleDefinition?.OnOverridesApplied(segment);

    public sealed class Slot : AutoPropertyBase
    {
        /// <summary>The items that can be chosen for this slot.</summary>
        [TemplateIDField(typeof(CatalogDefinitionTemplate), Required = true)] private readonly int m_catalogDefinitionID;

        /// <summary>Determines the frame of the slot.</summary>
        private readonly Rarity m_frameRarity;

        public enum Rarity { Common, Uncommon, Rare, Epic, Legendary, Chase }

        public int CatalogDefinitionID => m_catalogDefinitionID;
        public Rarity FrameRarity => m_frameRarity;
    }
}

/// <summary>The type of offer bundle that this game uses.</summary>
[CreateETLObjectType("morvofferbundle")]
public sealed class MORVOfferBundleTemplate : OfferBundleTemplate;

/// <summary>The product that represents an offer bundle in a catalogue.</summary>
public sealed class OfferBundleItemTemplate : MORVItemDefinitionTemplate;
