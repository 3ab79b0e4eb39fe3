namespace MORV.Client;

/// <summary>The requests behind the buttons of the item screens, including the questions that are asked first.</summary>
public static class ItemRequests
{
    private static PlayerDataManager Data => PlayerDataManager.Instance;

    /// <param name="skillTID">0 for gear.</param>
    public static void Equip(ItemSaveData item, CombatantSaveData hero, int slotIndex, int skillTID, Action onSuccess)
    {
        if (item.IsEquipped && item.EquippedToCombatant != hero.InventoryID)
            AskBeforeTaking([item], hero, Send);
        else
            Send();

        void Send() => Data.EquipItem(
            hero.InventoryID, item.InventoryID, slotIndex, skillTID, destroyOldItem: false, Then("equip", onSuccess),
            new AlwaysReloadNetworkErrorHandler(Send));
    }

    /// <summary>Equips the most powerful item in each slot. If other heroes wear any of them, the player is asked first.</summary>
    /// <param name="candidates">The items to choose from, including those that heroes are wearing.</param>
    /// <param name="nothingBetter">The tooltip that is shown if there is nothing better.</param>
    public static void AutoEquip(CombatantSaveData hero, IEnumerable<ItemSaveData> candidates, TooltipArea nothingBetter)
    {
        // Of several equal items the first is chosen, so those that no other hero wears come first.
        List<ItemSaveData> all = [.. candidates.OrderBy(IsTaken)];
        var best = FindBest(all);
        var taken = best.FindAll(itemID => Session.GetItemSaveData(itemID) is { } item && IsTaken(item));
        if (best.TrueForAll(InventoryHelpers.IsBadInventoryID))
            SayWhy();
        else if (taken.Count == 0)
            Send();
        else
            AskBeforeTaking(taken.ConvertAll(itemID => Session.GetItemSaveData(itemID)!), hero, Send, GainOverSpare());

        void SayWhy()
        {
            var places = HeroSlot.GearOf(hero);
            nothingBetter.Text = all.Exists(item => places.Exists(place => place.Accepts(item))) ? "BAG_NOTHING_BETTER" : "BAG_NOTHING_FITS";
            nothingBetter.Madlibs.AddArg("NAME", NameOf(hero));
            nothingBetter.ShowTooltip();
        }

        bool IsTaken(ItemSaveData item) => item.IsEquipped && item.EquippedToCombatant != hero.InventoryID;

        int GainOverSpare()
        {
            var spare = FindBest(all.Where(item => !IsTaken(item)));
            return best.Index().Where(slot => taken.Contains(slot.Item)).Sum(slot => PowerOf(Session.GetItemSaveData(slot.Item))
                - PowerOf(Session.GetItemSaveData(spare[slot.Index]) ?? Session.GetItemSaveData(hero.GetEquippedItem(slot.Index))));
        }

        List<string> FindBest(IEnumerable<ItemSaveData> items)
        {
            var powerCache = new InventoryItemPowerCache(Session);
            powerCache.UpdateCache(items);
            return InventoryHelpers.GetMostPowerfulGearForAllSlots(hero, Session, powerCache).InventoryIDs;
        }

        void Send() => Data.AutoEquipGear(hero.InventoryID, best, Then("equip"), new AlwaysReloadNetworkErrorHandler(Send));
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
        AskBeforeSelling(
            items.Exists(item => item.IsEquipped) ? Session.LocSettings.SellEquippedItemsText : Session.LocSettings.SellItemsText,
            items.Count, Send);

        void Send() => Data.SellItems(
            items.ConvertAll(item => item.InventoryID), Then("coins", onSuccess),
            new AlwaysReloadNetworkErrorHandler(Send));
    }

    /// <summary>Asks whether to take the items from the heroes who wear them, unless the player has turned this question off.</summary>
    /// <param name="gain">How much more power the hero gains than from items that nobody wears. Null if the player chose the items.</param>
    private static void AskBeforeTaking(List<ItemSaveData> items, CombatantSaveData hero, Action take, int? gain = null)
    {
        var device = SaveDataManager.Instance;
        if (device.SkipEquippedItemWarning)
        {
            take();
            return;
        }

        var values = MadlibBlock.With("AMT", items.Count).AddArg("HERO", NameOf(hero))
            .AddWords("TEXT", () => string.Join('\n', items.GroupBy(item => item.Wearer, (wearer, worn) => new LocalizationText("BAG_WORN_BY")
                .GetStringWithFormat(MadlibBlock.With("HERO", NameOf(wearer)).AddWords("TEXT", () => NamesOf(worn)))).Concat(GainLine())));

        // If the player hasn't chosen the items one by one, the key for the primary button must not take them.
        var box = UIManager.OpenTracked<DontShowAgainMessageBoxUI>(MORVUISettings.Instance.DontShowAgainMessageBoxUITID);
        box?.Initialize(
            device.SetSkipEquippedItemWarning, Session.LocSettings.ConfirmUnequipFromOtherPrompt, values, "swap",
            [new(box.OkText, take) { Style = gain is null ? null : "secondary" }, new(box.CancelText)]);

        IEnumerable<string> GainLine() => gain is null ? []
            : [new LocalizationText("BAG_TAKE_GAINS").GetStringWithFormat(MadlibBlock.With("AMT", gain.Value).AddArg("HERO", NameOf(hero)))];
    }

    /// <summary>Separates the names with semicolons, because many contain a comma.</summary>
    private static string NamesOf(IEnumerable<ItemSaveData> items) =>
        string.Join("; ", items.Select(item => item.Template.Appearance!.Name.Text));

    private static int PowerOf(ItemSaveData? item) => item?.Template.GetPowerRating(item, Session) ?? 0;

    private static LocalizationText NameOf(CombatantSaveData? hero) => hero?.GetTemplate(Session.Loader)?.Appearance?.Name ?? new();

    public static void AskBeforeSelling(LocalizationText question, int count, Action sell) =>
        MessageBox.IrreversibleYesNo(question, sell, MadlibBlock.With("AMT", count), "coins");

    private static Action<InventoryModifyingResponseMessage> Then(string sound, Action? onSuccess = null) => _ =>
    {
        AudioManager.PlaySound(sound);
        onSuccess?.Invoke();
    };
}
