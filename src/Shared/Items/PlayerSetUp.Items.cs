namespace MORV.Shared;

// Updates items to the current content: retired items are replaced with their successors, and old stat bonuses are converted.
public sealed partial class PlayerSetUp
{
    [Step(Stage.Items)]
    private void MigrateItems()
    {
        var remaps = Session.Loader.LoadAsset<DataMigrationSettings>(tid.Of(DataMigrationSettings.PATH))?.ItemRemaps ?? [];
        foreach (var item in Session.ItemSaveDatas.ToList())
        {
            if (remaps.FirstOrDefault(remap => remap.IsValid() && remap.FromItem == item.ItemTID) is { } retired)
            {
                // The successor may belong in a different slot.
                Changes.Unequip(item, AccountingHelpers.REMAP_ITEMS);
                item.RemapItemTo(Session.Loader.Require<InventoryItemTemplate>(retired.ToItem), Session);
            }
            item.CheckForStatBonusUpdate(Session);
        }
        Session.UpdatePowerCache();
    }
}
