namespace MORV.Shared;

/// <summary>A store: several set-ups, of which one counts for a player at a time.</summary>
[DataSheet("store", "templateName")]
[DataSheetListLayout("configurations", "configurationsIndex", "configurationsRootData")]
[CreateETLObjectType("storetemplate")]
public abstract class StoreTemplate : TemplateObject, IShopAssetTemplate
{
    [DataSheetField("configurations")] [ReorderableListField] public List<StoreConfiguration> m_configurations = [];

    /// <summary>The offers of the platform's catalogue follow its own things.</summary>
    [DataSheetField("includeDMOffers")] public bool m_includeOffers;

    [DataSheetField("storeType")] public LayoutType m_storeType;

    /// <summary>
    /// <c>Static</c> shows its whole catalogue, <c>Rotating</c> a part of it that is drawn anew with each refresh, and
    /// <c>Offers</c> the offers of the platform's catalogue.
    /// </summary>
    public enum LayoutType { Static, Rotating, Offers }

    public bool IncludeOffers => m_includeOffers;
    public LayoutType StoreType => m_storeType;
    public IReadOnlyList<StoreConfiguration> Configurations => m_configurations;

    /// <inheritdoc cref="GetActiveConfiguration(RequirementsProcessor, IReadOnlyList{string})"/>
    public StoreConfiguration? GetActiveConfiguration(RequirementsProcessor reqsProcessor) =>
        GetActiveConfiguration(reqsProcessor, reqsProcessor.ActiveSegments);

    /// <summary>The heaviest of those that are available, the first of equals. Null: the store is closed.</summary>
    public StoreConfiguration? GetActiveConfiguration(RequirementsProcessor reqsProcessor, IReadOnlyList<string> activeSegments) =>
        m_configurations.Where(config => config?.IsAvailable(reqsProcessor, activeSegments) == true).MaxBy(config => config.m_weight);
}
