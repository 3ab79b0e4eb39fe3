namespace MORV.Shared;

/// <summary>Changes the size of a stack in storage.</summary>
public class StorageModification : SourcedModification
{
    public string ID { get; set; } = "";
    public int PreModBalance { get; set; }
    public int Balance { get; set; }
    public bool Bonus { get; set; }

    public virtual void UpdateStorage(StorageSaveDataContainer container) => container.SetBalance(ID, Balance);

    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList)
    {
        if (Balance <= PreModBalance || new StorageItemSaveData(ID, Balance).GetTemplate(session) is not { } template)
            return;

        // Only items that can be in the inventory are marked as stored. All others are always kept in storage.
        var info = template.CreateDisplayInfo(Balance - PreModBalance);
        info.Overlay = Bonus ? EntryOverlay.Bonus : template.GetInventoryLimit() > 0 ? EntryOverlay.Storage : EntryOverlay.None;
        outList.Add(info);
    }
}

/// <summary>The changes to storage in a response.</summary>
public sealed class StorageModifications
{
    public List<StorageModification> Mods { get; set; } = [];
    public bool HasModifications => Mods.Count > 0;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, Predicate<SourcedModification>? filter = null)
    {
        foreach (var mod in Mods.Passing(filter))
            mod.GetDisplayInfos(session, outList);
    }
}
