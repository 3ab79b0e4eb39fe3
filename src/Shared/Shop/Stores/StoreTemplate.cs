namespace MORV.Shared;

/// <summary>A store with one or several configurations. Each player sees one of them at a time.</summary>
[DataSheet("store", "templateName")]
[DataSheetListLayout("configurations", "configurationsIndex", "configurationsRootData")]
[CreateETLObjectType("storetemplate")]
public abstract class StoreTemplate : TemplateObject, IShopAssetTemplate
{
    [DataSheetField("configurations")] [ReorderableListField] public List<StoreConfiguration> m_configurations = [];

    /// <summary>Whether the offers of the platform's catalogue are shown after the store's own contents.</summary>
    [DataSheetField("includeDMOffers")] private readonly bool m_includeOffers;

    [DataSheetField("storeType")] private readonly LayoutType m_storeType;

    /// <summary>
    /// <c>Static</c> shows the whole catalogue, <c>Rotating</c> a random selection that changes with each refresh, and <c>Offers</c> the
    /// offers of the platform's catalogue.
    /// </summary>
    public enum LayoutType { Static, Rotating, Offers }

    public bool IncludeOffers => m_includeOffers;
    public LayoutType StoreType => m_storeType;
    public IReadOnlyList<StoreConfiguration> Configurations => m_configurations ?? [];

    /// <inheritdoc cref="GetActiveConfiguration(RequirementsProcessor, IReadOnlyList{string})"/>
    public StoreConfiguration? GetActiveConfiguration(RequirementsProcessor reqsProcessor) =>
        GetActiveConfiguration(reqsProcessor, reqsProcessor.ActiveSegments);

    /// <summary>
    /// Returns the available configuration with the highest weight, or the first one if several are equal. Null if the store is closed.
    /// </summary>
    public StoreConfiguration? GetActiveConfiguration(RequirementsProcessor reqsProcessor, IReadOnlyList<string> activeSegments) =>
        Configurations.Where(config => config?.IsAvailable(reqsProcessor, activeSegments) == true).MaxBy(config => config.Weight);
}
