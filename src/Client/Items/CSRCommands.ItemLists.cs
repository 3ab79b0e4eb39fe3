namespace MORV.Client;

// Where commands get their items from.
public sealed partial class CSRCommands
{
    /// <summary>What the player owns, piece by piece.</summary>
    private static IEnumerable<CSRParameterValue>? SavedInventoryItemIDValues() =>
        !IsPlayerThere("No GameSession to provide Inventory Item IDs.") ? null
        : from item in Session.ItemSaveDatas
          let name = item.GetTemplate(Session.Loader)?.name ?? $"TID: {item.ItemTID}"
          select new CSRParameterValue(item, $"{item.InventoryID} ({name})");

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
