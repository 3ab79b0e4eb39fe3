namespace MORV.Client;

/// <summary>What the buttons of the item screens ask of the service, with the questions that come first.</summary>
public static class ItemRequests
{
    /// <summary>
    /// The part of a hero's power that a piece must add to be worth taking from somebody else. Pieces of one name differ by a few points,
    /// and nobody wants to be asked about those.
    /// </summary>
    private const float WORTH_TAKING = 0.02f;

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

    /// <summary>
    /// Puts the most powerful piece into each slot; of what others wear, only what is clearly better than all that is spare. Who would
    /// rather spare the others still gets the best of the rest.
    /// </summary>
    /// <param name="candidates">Worn or not.</param>
    /// <param name="nothingBetter">Says so when there is nothing better.</param>
    public static void AutoEquip(CombatantSaveData hero, IEnumerable<ItemSaveData> candidates, TooltipArea nothingBetter)
    {
        List<ItemSaveData> all = [.. candidates];
        var spare = FindBest(all.Where(item => !IsTaken(item)));
        var worthTaking = WORTH_TAKING * hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power;
        var best = FindBest(all).Select((itemID, slot) => IsWorthTaking(itemID, slot) ? itemID : spare[slot]).ToList();
        var taken = best.ConvertAll(Session.GetItemSaveData).OfType<ItemSaveData>().Where(IsTaken).ToList();
        if (best.TrueForAll(InventoryHelpers.IsBadInventoryID))
            SayWhy();
        else if (taken.Count == 0)
            Send(best);
        else
            AskBeforeTaking(taken, hero, () => Send(best), spare.TrueForAll(InventoryHelpers.IsBadInventoryID)
                ? [new("UI_CANCEL")] : [new("BAG_TAKE_SPARE_ONLY", () => Send(spare)), new("UI_CANCEL")]);

        void SayWhy()
        {
            var places = HeroSlot.GearOf(hero);
            nothingBetter.Text = all.Exists(item => places.Exists(place => place.Accepts(item))) ? "BAG_NOTHING_BETTER" : "BAG_NOTHING_FITS";
            nothingBetter.Madlibs.AddArg("NAME", NameOf(hero));
            nothingBetter.ShowTooltip();
        }

        bool IsTaken(ItemSaveData item) => item.IsEquipped && item.EquippedToCombatant != hero.InventoryID;

        bool IsWorthTaking(string itemID, int slot)
        {
            var otherwise = Session.GetItemSaveData(spare[slot]) ?? Session.GetItemSaveData(hero.GetEquippedItem(slot));
            return PowerOf(Session.GetItemSaveData(itemID)) - PowerOf(otherwise) > worthTaking;
        }

        List<string> FindBest(IEnumerable<ItemSaveData> items)
        {
            var powerCache = new InventoryItemPowerCache(Session);
            powerCache.UpdateCache(items);
            return InventoryHelpers.GetMostPowerfulGearForAllSlots(hero, Session, powerCache).InventoryIDs;
        }

        void Send(List<string> inventoryIDs) => Data.AutoEquipGear(
            hero.InventoryID, inventoryIDs, Then("equip"), new AlwaysReloadNetworkErrorHandler(() => Send(inventoryIDs)));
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
            items.Exists(item => item.IsEquipped) ? Session.LocSettings.m_sellEquippedItemsText : Session.LocSettings.m_sellItemsText,
            items.Count, Send);

        void Send() => Data.SellItems(
            items.ConvertAll(item => item.InventoryID), Then("coins", onSuccess),
            new AlwaysReloadNetworkErrorHandler(Send));
    }

    /// <summary>Names the pieces and who wears them, unless the player has switched the question off.</summary>
    /// <param name="harmless">
    /// Where the player didn't choose these pieces: the main answer, and after it the one that changes nothing, if that is another.
    /// Null: they were chosen, and a plain no is enough.
    /// </param>
    private static void AskBeforeTaking(List<ItemSaveData> items, CombatantSaveData hero, Action take, ButtonConfig[]? harmless = null)
    {
        var device = SaveDataManager.Instance;
        if (device.SkipEquippedItemWarning)
        {
            take();
            return;
        }

        var values = MadlibBlock.With("AMT", items.Count).AddArg("HERO", NameOf(hero))
            .AddWords("TEXT", () => string.Join('\n', items.GroupBy(item => item.Wearer, (wearer, worn) => new LocalizationText("BAG_WORN_BY")
                .GetStringWithFormat(MadlibBlock.With("HERO", NameOf(wearer)).AddWords("TEXT", () => NamesOf(worn))))));
        var taking = new ButtonConfig("BAG_TAKE", take) { IsCostly = true };
        ButtonConfig[] answers = harmless is null ? [taking, new("UI_CANCEL")] : [harmless[0], taking, .. harmless[1..]];
        UIManager.OpenTracked<DontShowAgainMessageBoxUI>(MORVUISettings.Instance.m_dontShowAgainMessageBoxUITID)?.Initialize(
            device.SetSkipEquippedItemWarning, Session.LocSettings.m_confirmUnequipFromOtherPrompt, values, "swap", answers, taking);
    }

    /// <summary>Many a name holds a comma.</summary>
    private static string NamesOf(IEnumerable<ItemSaveData> items) =>
        string.Join("; ", items.Select(item => item.Template.Appearance!.Name.Text));

    private static int PowerOf(ItemSaveData? item) => item?.Template.GetPowerRating(item, Session) ?? 0;

    private static LocalizationText NameOf(CombatantSaveData? hero) => hero?.GetTemplate(Session.Loader)?.Appearance?.Name ?? new();

    public static void AskBeforeSelling(LocalizationText question, int count, Action sell) => MessageBox.Custom(
        question, MadlibBlock.With("AMT", count), "coins", new ButtonConfig("BAG_SELL", sell) { Style = "danger" }, new ButtonConfig("BAG_KEEP"));

    private static Action<InventoryModifyingResponseMessage> Then(string sound, Action? onSuccess = null) => _ =>
    {
        AudioManager.PlaySound(sound);
        onSuccess?.Invoke();
    };
}
