namespace MORV.Tests;

internal static class SampleBag
{
    public static BagPlayer Fill(GameRig game)
    {
        game.Arrange(call =>
        {
            call.Changes.Give(Roster.GOLD, 265_100);
            call.Changes.ChangeStorage(BagPlayer.Template("gear/rare/tollgate-helm").ProductID, 4, Roster.SOURCE);
            call.Changes.ChangeStorage(BagPlayer.Template("gear/epic/kilnfired-ring").ProductID, 2, Roster.SOURCE);
        });
        string[] named = ["gear/rare/tollgate-knife", "gear/epic/kilnfired-hood", "gear/rare/tollgate-hood", "dice/legendary/ember"];
        string[] ribbons = ["ribbons/blue-ribbon", "ribbons/red-ribbon", "ribbons/gold-stitch", "ribbons/kite-string"];
        string[] rest = [.. BagPlayer.Assorted("gear", 70), .. BagPlayer.Assorted("dice", 24), .. BagPlayer.Assorted("lockets", 7)];
        return new(game, [.. named, .. ribbons, .. rest]);
    }

    /// <summary>Opens the upgrade screen of a die that has already been upgraded.</summary>
    /// <param name="level">Counted from 0.</param>
    public static void OpenDie(GameRig game, int level)
    {
        DiceUpgradeUI.OpenUI(new(Raised(game, "dice/legendary/ember", level), canEquip: true, hideLevel: false));
        game.App.Run(1);
    }

    /// <param name="level">Counted from 0.</param>
    public static ItemSaveData Raised(GameRig game, string path, int level)
    {
        game.Arrange(call => call.Changes.Give(Roster.GOLD, 50_000_000));
        var item = Fill(game).Item(path)!.InventoryID;
        PlayerDataManager.Instance.UpgradeItem(item, level, _ => { }, new AlwaysReloadNetworkErrorHandler(() => { }));
        game.Settle();
        return game.Session.GetItemSaveData(item)!;
    }

    public static ItemSaveData Amulet(GameRig game) => Fill(game).Item("lockets/lit-window")!;
}

internal sealed class BagShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenGear().Click("m_gearInventory/tollgate-hood", "m_equipButtonOn", "m_gearInventory/kilnfired-hood");
}

internal sealed class BagForASlotShot : IShot
{
    public void Show(GameRig game) => SampleBag.Fill(game).OpenGear(slot: 6);
}

internal sealed class BagLocketsShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenGear(slot: 7).Click("m_gearInventory/lit-window", "m_equipButtonOn", "m_gearInventory/old-tooth");
}

internal sealed class BagDiceShot : IShot
{
    public void Show(GameRig game) => SampleBag.Fill(game).OpenDice("maud-lanternhand").Click("m_diceInventory/ember");
}

internal sealed class BagSellShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenGear().Click("m_sellBtnAnchor", "m_gearInventory/tollgate-hood", "m_gearInventory/kilnfired-hood");
}

/// <summary>Selling before anything is picked, with the longest of the notes below the list.</summary>
internal sealed class BagSellNothingShot : IShot
{
    public void Show(GameRig game) => SampleBag.Fill(game).OpenGear().Click("m_sellBtnAnchor");
}

internal sealed class BagStorageShot : IShot
{
    public void Show(GameRig game) => SampleBag.Fill(game).OpenGear().Click("m_gearInventory/m_storageButton");
}

internal sealed class BagFilterShot : IShot
{
    public void Show(GameRig game) => SampleBag.Fill(game).OpenGear()
        .Click("m_gearInventory/m_filterButton", "m_gearFilterPanel/ring", "m_gearFilterPanel/head", "m_gearFilterPanel/health");
}

internal sealed class BagDiceFilterShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenDice().Click("m_diceInventory/m_filterButton", "m_diceFilterPanel/special");
}

internal sealed class TakePieceShot : IShot
{
    public void Show(GameRig game)
    {
        var player = SampleBag.Fill(game).OpenGear(hero: "maud-lanternhand").Click("m_autoEquipButton");
        game.Press(Key.Back);
        game.Press(Key.Back);
        player.OpenGear().Click("m_gearInventory/m_filterButton", "m_gearFilterPanel/m_equippedToggle", "m_autoEquipButton");
    }
}

internal sealed class GearInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        SampleBag.Fill(game);
        InventoryItemInspectorUI.OpenUI(BagPlayer.Template("gear/epic/kilnfired-hood"), null);
        game.App.Run(1);
    }
}

internal sealed class GearTabShot : IShot
{
    public void Show(GameRig game)
    {
        SampleBag.Fill(game).OpenSheet(CharacterSheetPanel.GEAR_TAB_NAME, "maud-lanternhand").Click("m_autoEquipButton");
    }
}

/// <summary>The gear page of a hero who wears nothing.</summary>
internal sealed class BareGearTabShot : IShot
{
    public void Show(GameRig game)
    {
        new GearTabShot().Show(game);
        game.Click("m_unequipAllButton");
    }
}

internal sealed class RaiseGearShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenGear().Click("m_gearInventory/tollgate-hood", "m_replacementItemDetailsPanels/m_upgradeButton")
            .Click([.. Enumerable.Repeat("m_levelSlider/m_plus", 5)]);
}

/// <summary>Gear of such a high level that its stats have grown more than once.</summary>
internal sealed class GrownGearShot : IShot
{
    public void Show(GameRig game)
    {
        GearUpgradeUI.OpenUI(new(SampleBag.Raised(game, "gear/rare/tollgate-hood", level: 25), canEquip: true, hideLevel: false));
        game.App.Run(1);
    }
}

internal sealed class RaiseDieShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenDice().Click("m_diceInventory/ember", "m_replacementItemDetailsPanels/m_upgradeButton")
            .Click([.. Enumerable.Repeat("m_levelSlider/m_plus", 9)]);
}

/// <summary>A die that has grown to eight sides, with a preview of its next levels.</summary>
internal sealed class EightSidedDieShot : IShot
{
    public void Show(GameRig game) => SampleBag.OpenDie(game, level: 9);
}

internal sealed class TwelveSidedDieShot : IShot
{
    public void Show(GameRig game) => SampleBag.OpenDie(game, level: 24);
}

internal sealed class RibbonsShot : IShot
{
    public void Show(GameRig game) =>
        SampleBag.Fill(game).OpenGear(slot: 7)
            .Click("m_gearInventory/lit-window", "m_replacementItemDetailsPanels/m_enchantmentSlots", "AmuletEnchantUI/blue-ribbon");
}

internal sealed class AllRibbonsShot : IShot
{
    public void Show(GameRig game)
    {
        SampleBag.Fill(game);
        AllEnchantmentsUI.OpenUI();
        game.App.Run(1);
        UiDriver.Click("AllEnchantmentsUI/kite-string");
    }
}

/// <summary>The details of a ribbon, as a click on it among rewards opens them.</summary>
internal sealed class RibbonInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        SampleBag.Fill(game);
        InventoryItemInspectorUI.OpenUI(BagPlayer.Template("ribbons/blue-ribbon"), null);
        game.App.Run(1);
    }
}

/// <summary>The dice of a beginner, who has none to spare.</summary>
internal sealed class NoFreeDiceShot : IShot
{
    public void Show(GameRig game) => new BagPlayer(game).OpenDice();
}

/// <summary>Upgrading a locket by so many levels that a bonus opens and rarer ribbons fit.</summary>
internal sealed class RaiseLocketShot : IShot
{
    public void Show(GameRig game)
    {
        AmuletUpgradeUI.OpenUI(new(SampleBag.Amulet(game), canEquip: true, hideLevel: false));
        game.App.Run(1);
        game.Click([.. Enumerable.Repeat("m_levelSlider/m_plus", 9)]);
    }
}

/// <summary>The details of a ribbon on a locket.</summary>
internal sealed class WornRibbonShot : IShot
{
    public void Show(GameRig game)
    {
        var locket = SampleBag.Amulet(game).InventoryID;
        PlayerDataManager.Instance.ApplyEnchantmentToAmulet(
            locket, BagPlayer.Template("ribbons/blue-ribbon").ProductID, _ => { }, new AlwaysReloadNetworkErrorHandler(() => { }));
        game.Settle();
        AmuletUpgradeUI.OpenUI(new(game.Session.GetItemSaveData(locket), canEquip: true, hideLevel: false));
        game.App.Run(1);
        UiDriver.Click("AmuletUpgradeUI/about");
        game.App.Run(0.3f);
    }
}

internal sealed class DieInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        InventoryItemInspectorUI.OpenUI(SampleBag.Fill(game).Item("dice/legendary/ember"));
        game.App.Run(1);
    }
}

internal sealed class BoardDieShot : IShot
{
    public void Show(GameRig game)
    {
        SampleBag.Fill(game);
        PlayerCustomizeUI.OpenUI();
        game.App.Run(1);
        game.Click("PlayerCustomizeUI/BoardDiceTab");
        Scene.All<PlayerCustomizationOptionEntryVisual>().Find(entry => entry.OptionTID == TestContent.Id("looks/dice/amber"))!.OnEntryClicked();
        game.App.Run(0.5f);
    }
}

internal sealed class ItemInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        InventoryItemInspectorUI.OpenUI(SampleBag.Amulet(game));
        game.App.Run(1);
    }
}
