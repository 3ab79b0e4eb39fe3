namespace MORV.Tests;

public sealed class WidgetsEntriesShot : WidgetSheet
{
    protected override void Fill()
    {
        var gold = Game.Session.GetCurrencyTemplate(AccountingHelpers.GOLD_CURRENCY)!;
        var renown = Game.Session.Loader.Require<DescriptorTemplate>(MORVUISettings.Instance.PlayerXPDescriptorTID);

        Row("Tiles: plain · with each mark · full · chosen · collected");
        var marked = Enum.GetValues<EntryOverlay>().Select(mark =>
        {
            var info = gold.CreateDisplayInfo(250, BalanceDisplayType.On)!;
            info.Overlay = mark;
            return info;
        }).ToList();
        var tiles = Add<DisplayInfoListVisual>("screens/Economy/RewardRow");
        tiles.Initialize([.. marked, gold.CreateDisplayInfo(250, BalanceDisplayType.Maxed)!, marked[0], marked[0]], "Sheet");
        tiles.Entries[^2].SetHighlighted(true);
        tiles.Entries[^1].SetCollected(true);

        Row("Descriptors: an amount · a range · loot with stars · with a range of stars");
        MORVDisplayInfo[] described =
            [renown.CreateDisplayInfo(40), renown.CreateDisplayInfo(3, 5, BalanceDisplayType.On), Loot("rare", 3, 3), Loot("epic", 2, 4)];
        Add<DisplayInfoListVisual>("screens/Economy/RewardRow").Initialize(described, "Sheet");

        Row("Cards: with a mark · chosen · collected · descriptors", spacing: 24);
        Card(marked[1]);
        Card(marked[0]).SetHighlighted(true);
        Card(marked[0]).SetCollected(true);
        Array.ForEach(described, info => Card(info));
    }

    private static MORVDisplayInfo Loot(string rarity, int minStars, int maxStars) =>
        new LootDescriptorTemplate { m_rarityTID = TestContent.Id($"descriptors/rarity/{rarity}"), m_minStars = minStars, m_maxStars = maxStars }
            .With("m_displayName", new LocalizationText("GEAR_GEAR_NAME")).With("m_uiSpriteTID", TestContent.Id("art/items/hat-box"))
            .CreateDisplayInfo(1);

    private EntryVisual Card(MORVDisplayInfo info)
    {
        var layout = info.GetFixedEntryTID() is not 0 and var own ? own : TestContent.Id("screens/Economy/RewardCard");
        var card = AssetFactory.Instance.InstantiateAsset(layout, Cell(148, 230))!.Get<EntryVisual>()!;
        card.Initialize(info, "Sheet");
        return card;
    }
}

public sealed class WidgetsInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Session.Loader.Require<DescriptorTemplate>(MORVUISettings.Instance.PlayerXPDescriptorTID).OpenInspector();
        game.App.Run(1);
    }
}
