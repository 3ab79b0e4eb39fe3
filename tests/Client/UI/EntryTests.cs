namespace MORV.Tests;

public sealed class EntryTests : IDisposable
{
    private readonly GameRig m_game = new();
    private readonly DisplayInfoListVisual m_list;

    public EntryTests() => m_list = AssetFactory.Instance
        .InstantiateAsset(TestContent.Id("screens/Economy/RewardRow"), UICanvas.GetUICanvas("Screens")!.Owner)!
        .Get<DisplayInfoListVisual>()!;

    private DescriptorTemplate Renown => m_game.Session.Loader.Require<DescriptorTemplate>(MORVUISettings.Instance.PlayerXPDescriptorTID);

    private IEnumerable<string> Texts => m_list.Owner.All<Label>().Select(label => label.Text);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_entry_is_taken_from_its_pool_without_marks_and_with_its_own_click_handler()
    {
        var info = Renown.CreateDisplayInfo(5);
        var clicks = 0;
        m_list.Initialize([info], "Test", MORVUISettings.Instance.MaxedEntryOverlayTID);
        var entry = m_list.Entries[0];
        entry.Initialize(info, "Test", _ => clicks++);
        entry.CreateDisplayInfoOverlay(MORVUISettings.Instance.LostEntryOverlayTID);
        entry.CreateDisplayInfoOverlay(MORVUISettings.Instance.BonusEntryOverlayTID);
        entry.SetCollected(true);
        entry.SetHighlighted(true);
        m_game.Click("DescriptorTile");
        Assert.Equal(["5", "On top", "Full"], Texts);
        Assert.False(UIManager.Instance.IsOpen<DescriptorInspectorUI>());

        m_list.Initialize([info], "Test");
        m_game.Click("DescriptorTile");

        Assert.Same(entry, m_list.Entries[0]);
        Assert.Equal(["5"], Texts);
        Assert.False(UiDriver.Find<SceneObject>("m_collectedAnchor").IsActive || UiDriver.Find<SceneObject>("m_highlightAnchor").IsActive);
        Assert.Equal((1, "Renown"), (clicks, TextOf("DescriptorInspectorUI/m_nameText")));
    }

    [Theory]
    [InlineData(-1, -1, 3, 5, BalanceDisplayType.On, "3–5")]
    [InlineData(3, 3, 2, 2, BalanceDisplayType.On, "2 3")]
    [InlineData(2, 4, 1, 1, BalanceDisplayType.Off, "2–4")]
    public void A_loot_entry_shows_its_amount_and_its_stars(int minStars, int maxStars, int min, int max, BalanceDisplayType display, string texts)
    {
        var epic = TestContent.Id("descriptors/rarity/epic");
        var loot = new LootDescriptorTemplate { m_minStars = minStars, m_maxStars = maxStars, m_rarityTID = epic };

        m_list.Initialize([loot.CreateDisplayInfo(min, max, display)], "Test");

        Assert.Equal(texts, string.Join(' ', Texts));
    }

    [Theory]
    [InlineData("dice/uncommon/ember", "Fine Ember Die, Attack")]
    [InlineData("gear/common/candlemakers-boots", "Candlemaker’s Boots, Plain")]
    public void A_card_shows_its_rarity_once(string item, string texts)
    {
        var card = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Economy/RewardCard"), m_list.Owner)!.Get<RewardEntry>()!;
        card.Initialize(m_game.Session.Loader.Require<InventoryItemTemplate>(TestContent.Id(item)).CreateDisplayInfo(1), "Test");

        Assert.Equal(texts, string.Join(", ", card.Owner.All<Label>().Select(label => label.Text).Where(text => text.Length > 0)));
    }

    [Fact]
    public void A_product_with_an_entry_layout_of_its_own_gets_that_and_all_others_get_the_default_of_the_list()
    {
        var named = new DescriptorTemplate().With("m_scaledEntryVisualTID", TestContent.Id("screens/Economy/RewardCard"));
        var broken = new DescriptorTemplate().With("m_scaledEntryVisualTID", TestContent.Id("screens/UI/Meter"));

        m_list.Initialize([new SKUAmount(AccountingHelpers.GOLD_CURRENCY, 9)], "Test");
        m_list.AddEntries([named.CreateDisplayInfo(1), broken.CreateDisplayInfo(1), Renown.CreateDisplayInfo(1)]);

        Assert.Equal(["RewardTile(Clone)", "RewardCard(Clone)", "DescriptorTile(Clone)"], m_list.Entries.Select(entry => entry.Owner.Name));
    }

    [Theory]
    [InlineData("ZL-MORV2-BASIC-2", "Gold")]
    [InlineData("ZL-MORV2-PLAYERXP", "Renown")]
    [InlineData("ZL-MORV2-LOOK-TITLE-FRIEND-OF-GERALD", "Friend of Gerald")]
    [InlineData("ZL-MORV2-LOOK-FRAME-NOON", "Noon")]
    public void A_tile_without_a_name_tells_it_to_a_player_who_asks(string product, string name)
    {
        m_list.Initialize([new SKUAmount(product, 1)], "Test");
        m_list.Entries[0].Owner.GetBelow<TooltipArea>()!.ShowTooltip();

        Assert.Contains(name, TextOf("TooltipBubble/m_instructionText"));
    }
}
