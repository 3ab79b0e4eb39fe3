namespace MORV.Client;

// The lists from which the commands' item parameters are chosen.
public sealed partial class CSRCommands
{
    /// <summary>Every item that the player owns.</summary>
    private static IEnumerable<CSRParameterValue>? SavedInventoryItemIDValues() =>
        !IsPlayerThere("No GameSession to provide Inventory Item IDs.") ? null
        : from item in Session.ItemSaveDatas
          let name = item.GetTemplate(Session.Loader)?.name ?? $"TID: {item.ItemTID}"
          select new CSRParameterValue(item, $"{item.InventoryID} ({name})");

    /// <summary>Every item template.</summary>
    private static IEnumerable<CSRParameterValue> ItemTypesByName() =>
        Session.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>().Where(item => item.ProductID != "")
            .Select(item => new CSRParameterValue(item.ProductID, $"{NameOf(item)} ({item.ProductID})", item.ProductID));

    /// <inheritdoc cref="ItemTypesByName"/>
    private static IEnumerable<CSRParameterValue> MORVInventoryItemTemplateSKUs() =>
        Session.ItemFactory.AllCreators.OfType<MORVInventoryItemCreator>().Select(item => new CSRParameterValue(item.ProductID, NameOf(item)));

    /// <summary>Returns the path of the item's template, by which developers know it.</summary>
    private static string NameOf(ItemCreator creator) =>
        (creator is DefinitionCreator definition ? AssetFactory.Instance.FindAssetPath(definition.TemplateTID) : null) ?? creator.DebugName;
}
