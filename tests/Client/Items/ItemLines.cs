namespace MORV.Tests;

internal sealed class ItemLines : ConsoleLines
{
    private const string HELM = "ZL-MORV2-GEAR-ODD-HELM-EPIC";

    private static ItemSaveData Helm => Session.ItemSaveDatas.Last(item => item.GetTemplate(Session.Loader)!.name == "odd-helm");

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("AddItems epic/odd-helm 2", () => Helm.ItemTID == TestContent.Id("gear/epic/odd-helm"));
        var first = Helm.InventoryID;
        var slot = 0;
        yield return new($"SetItemProgress {first} Level 5", () => Helm.Progress.m_level == 5);
        yield return new($"EquipItem maud {first} {slot}", () => Helm.IsEquipped);
        yield return new("PrintItemInventoryForCombatantTID maud", Says: $"odd-helm TID: {Helm.ItemTID} InvID: {first}");
        yield return new($"UnequipItem {first}", () => !Helm.IsEquipped);
        yield return new($"UnequipItem {first}", Says: "not equipped.");
        yield return new($"LockItem {first}", () => Helm.Locked);
        yield return new($"PrintItem {first}", Says: $"ItemTID={Helm.ItemTID}");
        yield return new($"RemoveItem {first}", () => Session.GetItemSaveData(first) is null);

        var before = Session.ItemSaveDatas.Count;
        yield return new("SellItems 500", () => Session.ItemSaveDatas.Count < before);
        yield return new("AddRandomGear 5", () => UIManager.Instance.IsOpen<RewardsUI>());
        yield return new("AddRandomLoot 1 0", Says: "At least one descriptorTID must be provided.");
        yield return new($"AddItems {HELM} 1000", () => Session.StorageSaveData.GetBalance(HELM) > 0);
        yield return new("PrintStorage", Says: $"SKU={HELM} Balance=");
        yield return new($"SellStorageItems {HELM}", () => Session.StorageSaveData.GetBalance(HELM) == 0);
        yield return new("RemoveAllItems", () => Session.ItemSaveDatas.Count == 0);
        Assert.Equal(CSRCommandProcessor.CommandResult.ReturnType.ERROR, CSRCommandProcessor.ProcessCommand("SellItems").m_returnType);
    }
}
