namespace MORV.Client;

/// <summary>What the buttons of the item screens ask of the service, with the questions that come first.</summary>
public static class ItemRequests
{
    private static PlayerDataManager Data => PlayerDataManager.Instance;
    public static void Equip(ItemSaveData item, HeroSlot slot, Action onSuccess)
    {
        AskBeforeTaking(item.IsEquipped && item.EquippedToCombatant != slot.HeroID, Send);

        void Send() => Data.EquipItem(
            slot.HeroID, item.InventoryID, slot.SlotIndex, slot.SkillTID, destroyOldItem: false, Then("equip", onSuccess),
            new AlwaysReloadNetworkErrorHandler(Send));
    }

    /// <summary>Puts the most powerful piece into each slot, whoever wears it now.</summary>
    /// <param name="nothingBetter">Says so when there is nothing better.</param>
    public static void AutoEquip(CombatantSaveData hero, TooltipArea nothingBetter)
    {
        var (best, anyEquipped) = InventoryHelpers.GetMostPowerfulGearForAllSlots(hero, Session, Session.PowerCache);
        if (best.TrueForAll(InventoryHelpers.IsBadInventoryID))
            nothingBetter.ShowTooltip();
        else
            AskBeforeTaking(anyEquipped, Send);

        void Send() => Data.AutoEquipGear(
            hero.InventoryID, best, Then("equip"), new AlwaysReloadNetworkErrorHandler(Send));
    }

    public static void Unequip(ItemSaveData item, Action onSuccess) => Data.UnequipItem(
        item.InventoryID, Then("item", onSuccess),
        new AlwaysReloadNetworkErrorHandler(() => Unequip(item, onSuccess)));

    public static void UnequipAllGear(CombatantSaveData hero) => Data.UnequipAllGear(
        hero.InventoryID, Then("item"),
        new OnCancelOnlyReloadNetworkErrorHandler(() => UnequipAllGear(hero)));

    public static void UnequipAllDice(CombatantSaveData hero) => Data.UnequipAllDice(
        hero.InventoryID, Then("item"),
        new OnCancelOnlyReloadNetworkErrorHandler(() => UnequipAllDice(hero)));

    public static void SetLocked(ItemSaveData item, bool locked, Action? onSuccess = null) => Data.ChangeItemLockStatus(
        item.InventoryID, locked, Then("key", onSuccess),
        new AlwaysReloadNetworkErrorHandler(() => SetLocked(item, locked, onSuccess)));

    public static void Sell(List<ItemSaveData> items, Action onSuccess)
    {
        AskBeforeSelling(items.Count, Send);

        void Send() => Data.SellItems(
            items.ConvertAll(item => item.InventoryID), Then("coins", onSuccess),
            new AlwaysReloadNetworkErrorHandler(Send));
    }

    public static void Sell(StorageItemSaveData stack, Action onSuccess)
    {
        AskBeforeSelling(stack.Balance, Send);

        void Send() => Data.SellStorageItems(
            [stack.ID], Then("coins", onSuccess), new AlwaysReloadNetworkErrorHandler(Send));
    }

    public static void Claim(StorageItemSaveData stack)
    {
        if (Session.ItemsSaveData.GetRoomFor(stack.GetTemplate(Session)!) == 0)
            MessageBox.OK(Session.LocSettings.m_inventoryFullText, icon: "bag");
        else
            Data.ClaimStorageItems([stack.ID], Then("item"),
                new AlwaysReloadNetworkErrorHandler(() => Claim(stack)));
    }

    private static void AskBeforeTaking(bool isWornByAnother, Action take)
    {
        var device = SaveDataManager.Instance;
        DontShowAgainMessageBoxUI.OKCancel(
            () => !isWornByAnother || device.SkipEquippedItemWarning, device.SetSkipEquippedItemWarning,
            Session.LocSettings.m_confirmUnequipFromOtherPrompt, take, icon: "swap");
    }

    private static void AskBeforeSelling(int count, Action sell) => MessageBox.Custom(
        Session.LocSettings.m_sellItemsText, MadlibBlock.With("AMT", count), "coins", new ButtonConfig("BAG_SELL", sell), new ButtonConfig("BAG_KEEP"));

    private static Action<InventoryModifyingResponseMessage> Then(string sound, Action? onSuccess = null) => _ =>
    {
        AudioManager.PlaySound(sound);
        onSuccess?.Invoke();
    };
}
