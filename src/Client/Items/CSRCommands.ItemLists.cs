namespace MORV.Client;

// Where commands get their items from.
public sealed partial class CSRCommands
{
    /// <summary>What the player owns, piece by piece.</summary>
    private static IEnumerable<CSRParameterValue> SavedInventoryItemIDValues() => Session.ItemSaveDatas.Select(item => new CSRParameterValue(
        item, item.GetTemplate(Session.Loader) is { } template ? $"{item.InventoryID} ({template.name})" : $"{item.InventoryID} (TID: {item.ItemTID})"));

    /// <summary>All that there are.</summary>
    private static IEnumerable<CSRParameterValue> ItemTypesByName() =>
        Session.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>().Where(item => item.ProductID != "")
            .Select(item => new CSRParameterValue(item.ProductID, $"{NameOf(item)} ({item.ProductID})", item.ProductID));

    /// <inheritdoc cref="ItemTypesByName"/>
    private static IEnumerable<CSRParameterValue> MORVInventoryItemTemplateSKUs() =>
        Session.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>().Select(item => new CSRParameterValue(item.ProductID, NameOf(item)));

    /// <summary>As developers know it: by where its template stands in the content.</summary>
    private static string NameOf(ItemCreator creator) =>
        (creator is DefinitionCreator definition ? AssetFactory.Instance.FindAssetPath(definition.TemplateTID) : null) ?? creator.DebugName;
}
