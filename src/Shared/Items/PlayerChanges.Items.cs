namespace MORV.Shared;

/// <summary>Changes to items and storage.</summary>
public sealed partial class PlayerChanges
{
    public void Apply(ItemModification mod)
    {
        (Answer.ItemsMods ??= new()).ItemMods.Add(mod);
        Session.UpdateItems(new ItemsModifications { ItemMods = [mod] });
        if (mod is { ModType: not ModificationType.Update, Item.InventoryID: { } id })
        {
            var others = Session.AlertsSaveData.UnseenItemInvIDs.Where(other => other != id);
            List<string> unseen = mod.ModType == ModificationType.Add ? [.. others, id] : [.. others];
            Apply(new AlertsModifications { UnseenItemInvIDs = unseen });
        }
    }

    public void Apply(StorageModification mod)
    {
        // Several additions to a stack are combined, so that reward screens show them as one entry.
        var mods = (Answer.StorageMods ??= new()).Mods;
        if (mods.FindLast(earlier => earlier.ID == mod.ID) is { } same && (same.Source, same.Bonus) == (mod.Source, mod.Bonus))
            same.Balance = mod.Balance;
        else
            mods.Add(mod);
        Session.UpdateStorage(new StorageModifications { Mods = [mod] });
    }

    /// <summary>Creates a new item and adds it to the inventory, even if that is full.</summary>
    public ItemSaveData AddItem(InventoryItemTemplate template, string source, bool bonus = false)
    {
        var item = ItemSaveData.CreateItemSaveData(template, Session, id => Session.GetItemSaveData(id) is not null);
        Apply(new ItemModification(ModificationType.Add, item, bonus, source));
        return item;
    }

    /// <param name="change">Negative to remove items.</param>
    public void ChangeStorage(string sku, int change, string source, bool bonus = false)
    {
        var held = Session.StorageSaveData.GetBalance(sku);
        var balance = int.CreateSaturating((long)held + change);
        Apply(new StorageModification { ID = sku, PreModBalance = held, Balance = balance, Source = source, Bonus = bonus });
    }
}
