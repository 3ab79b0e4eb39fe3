namespace MORV.Shared;

// Items follow the content: retired ones become their successors, and bonuses are worked out again.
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
                // Its successor may belong into another slot.
                Changes.Unequip(item, AccountingHelpers.REMAP_ITEMS);
                item.RemapItemTo(Session.Loader.Require<InventoryItemTemplate>(retired.ToItem), Session);
            }
            item.CheckForStatBonusUpdate(Session);
        }
        Session.UpdatePowerCache();
    }
}
