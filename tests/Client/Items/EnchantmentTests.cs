using System.Globalization;

namespace MORV.Tests;

public sealed class EnchantmentTests : IDisposable
{
    private const string LOCKET = "lockets/lit-window", BLUE = "ribbons/blue-ribbon";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_amulet_accepts_an_enchantment_that_is_not_too_rare_for_it()
    {
        var player = new BagPlayer(m_game, LOCKET, BLUE, "ribbons/thread-of-the-hour");
        player.OpenGear(7).Click("lit-window", "m_replacementItemDetailsPanels/m_upgradeButton", "m_enchantButton", "thread-of-the-hour");
        Assert.False(UIManager.Instance.IsOpen<AmuletUpgradeUI>());
        Assert.False(Apply.Interactable);

        player.Click("blue-ribbon");
        Assert.True(Apply.Interactable);
        player.Click("blue-ribbon"); // a second click puts it back
        Assert.False(Apply.Interactable);

        player.Click("blue-ribbon");
        Apply.OnInteractiveButtonClicked();
        Apply.OnInteractiveButtonClicked(); // asks only once
        m_game.Settle();
        m_game.App.Run(2);

        Assert.Equal(TestContent.Id(BLUE), player.Item(LOCKET)!.AmuletData!.m_enchantmentTID);
        Assert.Equal(BagPlayer.Template(BLUE).Appearance!.Name.Text, TextOf("AmuletEnchantUI/m_enchantmentNameText"));
        Assert.Equal(0, m_game.Session.StorageSaveData.GetBalance(BagPlayer.Template(BLUE).ProductID));
        m_game.AssertInStep();
    }

    [Fact]
    public void Only_one_enchantment_is_highlighted_even_though_the_rows_of_a_long_list_are_reused()
    {
        var ribbons = TestContent.Library.All<InventoryItemTemplate>("ribbons").Select(ribbon => ribbon.ContentPath!);
        new BagPlayer(m_game, [LOCKET, .. ribbons]).OpenGear(7).Click("lit-window", "m_replacementItemDetailsPanels/m_upgradeButton", "m_enchantButton");
        var panel = UiDriver.Find<EnchantmentStoragePanel>("AmuletEnchantUI/m_storagePanel");
        var rows = panel.Owner;
        var view = panel.Owner.All<ScrollView>()[0];

        panel.HandleEntryClicked(rows.All<StorageEntry>()[0]);
        for (var pass = 0; pass < 2; pass++)
        {
            view.Position = view.Position with { Y = pass };
            m_game.App.Run(0.2f);
        }
        panel.HandleEntryClicked(rows.All<StorageEntry>()[1]);

        Assert.Single(rows.All<StorageEntry>(), row => row.Owner.Find("m_highlightAnchor")!.IsActive);
    }

    [Fact]
    public void An_enchantment_replaces_the_one_before()
    {
        var player = new BagPlayer(m_game, LOCKET, BLUE, "ribbons/red-ribbon");
        player.OpenGear(7).Click("lit-window", "m_replacementItemDetailsPanels/m_upgradeButton", "m_enchantButton", "blue-ribbon");
        Apply.OnInteractiveButtonClicked();
        m_game.Settle();
        m_game.App.Run(2);

        Assert.Equal(TestContent.Id(BLUE), player.Item(LOCKET)!.AmuletData!.m_enchantmentTID);

        player.Click("red-ribbon");
        Apply.OnInteractiveButtonClicked();
        m_game.Settle();
        Assert.Equal(TestContent.Id("ribbons/red-ribbon"), player.Item(LOCKET)!.AmuletData!.m_enchantmentTID);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(19, "At this level it takes ribbons up to Fine.")]
    [InlineData(20, "At this level it takes any ribbon.")]
    [InlineData(29, "At this level it takes any ribbon.")] // the last level
    public void The_enchantments_of_an_amulet_lead_to_its_levels_even_at_the_last_one(int level, string note)
    {
        AmuletEnchantUI.OpenUI(new(SampleBag.Raised(m_game, LOCKET, level), canEquip: true, hideLevel: false));
        m_game.App.Run(1);
        Assert.Equal(note, TextOf("AmuletEnchantUI/m_slotNote"));
        m_game.Click("AmuletEnchantUI/upgrade");
        Assert.True(UIManager.Instance.IsOpen<AmuletUpgradeUI>());
    }

    [Fact]
    public void Every_enchantment_is_listed_once_and_rarest_first_however_often_the_list_is_opened()
    {
        _ = new BagPlayer(m_game, BLUE, BLUE);
        for (var opening = 0; opening < 2; opening++)
        {
            var screen = AllEnchantmentsUI.OpenUI()!;
            m_game.App.Run(1);
            var ribbons = screen.Owner.All<EnchantmentEntry>().ConvertAll(entry => entry.InitData!.ItemTemplate!);
            Assert.Equal(TestContent.Library.All<InventoryItemTemplate>("ribbons").Select(it => it.TID).Order(), ribbons.Select(it => it.TID).Order());
            Assert.Equal(ribbons.OrderByDescending(it => it.GetRarityDescriptor(m_game.Session)!.SortPriority), ribbons);
            m_game.Click("AllEnchantmentsUI/m_back");
        }
    }

    [Theory]
    [InlineData("descriptors/factions/human", 0, -1, "pip-cinderbrush", "m_enabledVisual")]
    [InlineData("descriptors/classes/rogue", 3, -1, null, "m_lockedVisual")]
    [InlineData("descriptors/classes/rogue", 3, 4, null, "m_previewVisual")]
    [InlineData("descriptors/classes/rogue", 4, -1, null, "m_enabledVisual")] // for no particular hero
    [InlineData("descriptors/elements/water", 8, 8, null, "m_lockedVisual")]
    [InlineData("descriptors/elements/water", 9, -1, "pip-cinderbrush", "m_disabledVisual")]
    public void A_bonus_is_locked_or_about_to_unlock_or_inactive_or_active(string needs, int level, int preview, string? hero, string look)
    {
        _ = new BagPlayer(m_game);
        var row = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Items/AmuletBonusEntry"), Scene.Find("HomeUI(Clone)")!)!
            .Get<AmuletBonusEntry>()!;
        var bonus = new AmuletSaveData.RequiredDescriptorTalent
        {
            m_requiredDescriptorTID = TestContent.Id(needs), m_talentTID = TestContent.Id("talents/lockets/human"),
        };
        row.Initialize(bonus, new() { m_level = level }, hero is null ? null : m_game.Session.Hero(hero).GetTemplate(m_game.Session.Loader)!.DescriptorTIDs);
        row.Refresh(preview < 0 ? null : new() { m_level = preview });

        Assert.Equal(look, Assert.Single(row.Owner.All<AmuletBonusVisual>()).Owner.Name);
        Assert.Equal(look == "m_previewVisual", row.WillUpgrade);
    }

    [Theory]
    [InlineData("lockets/lit-window", "Health +{0}.")]
    [InlineData("lockets/dry-feather", "Speed +{0}.")] // a level adds less than a whole point
    [InlineData("lockets/old-tooth", "Critical damage +{0}%.")]
    public void An_amulet_says_exactly_how_much_it_adds_at_its_level(string path, string text)
    {
        var amulet = SampleBag.Raised(m_game, path, level: 3);
        List<StatModification> added = [];
        m_game.Session.Loader.Require<TalentTemplate>(amulet.AmuletData!.m_requiredDescriptorTalents[0].m_talentTID)
            .GetStatMods(added, amulet.Progress, null, StatModification.Source.Amulet);

        InventoryItemInspectorUI.OpenUI(amulet);
        m_game.App.Run(1);

        Assert.Equal(
            string.Format(CultureInfo.InvariantCulture, text, added[0].Modification),
            TextOf("InventoryItemInspectorUI/m_factionBonusEntry/m_enabledVisual/m_talentDescriptionText"));
    }

    [Fact]
    public void A_slot_that_is_emptied_returns_its_enchantment()
    {
        _ = new BagPlayer(m_game);
        var place = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Items/EnchantmentSlotRow"), Scene.Find("HomeUI(Clone)")!)!
            .Get<EnchantmentSlotVisual>()!;

        place.Initialize(TestContent.Id(BLUE), null, null);
        Assert.Single(place.Owner.All<EnchantmentEntry>());
        place.Initialize(tid.NULL, null, null);
        Assert.Empty(place.Owner.All<EnchantmentEntry>());
    }

    [Fact]
    public void A_tooltip_card_hides_at_the_next_press_unless_it_is_requested_again_before()
    {
        _ = new BagPlayer(m_game, BLUE);
        AllEnchantmentsUI.OpenUI();
        m_game.Click("AllEnchantmentsUI/blue-ribbon");
        var card = Scene.All<EnchantmentInfoEntry>().Single(card => card.IsLive);
        var told = 0;

        card.SetHideOnClick(() => told++);
        card.SetHideOnClick(() => told++);
        m_game.Press(Key.X);
        Assert.Equal((1, true), (told, card.IsLive));

        card.SetHideOnClick(() => told++);
        m_game.Press(Key.X);
        Assert.Equal((2, false), (told, card.IsLive));
    }

    private static ButtonObjects Apply => UiDriver.Find<ButtonObjects>("AmuletEnchantUI/m_equipButtonObjects");
}
