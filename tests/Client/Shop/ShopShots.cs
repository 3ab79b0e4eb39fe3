using Platform.Guilds;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>One of the shop's stores, for a player who has got far enough for the offers.</summary>
internal abstract class ShopShot(string store) : IShot
{
    public virtual void Show(GameRig game) => Open(game, store);

    internal static void Open(GameRig game, string store)
    {
        game.Arrange(call =>
        {
            call.Changes.Give(AMBER, 840);
            call.Changes.Give(GOLD, 1500);
            foreach (var board in call.Session.BoardSettings.CampaignBoardTIDs.Take(8))
                call.Session.AddBoardState(new() { m_boardTID = board, m_storyStepIndex = 99 });
            Traveller.EndFirstSpenderEvent(call.Session);
        });
        game.Enter(new HomePhase());
        ShopUI.OpenUI(TestContent.Id($"shop/stores/{store}"));
        game.Rest();
        game.App.Run(1);
    }
}

internal sealed class ShopTodayShot() : ShopShot("today");

/// <summary>A store that sells boxes with crumbs, during the event that needs them.</summary>
internal sealed class ShopWithCrumbsShot : IShot
{
    public void Show(GameRig game)
    {
        SpenderShot.Start(game, "bread-crumbs");
        game.Click("TieredSpenderInfoUI/m_back", "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        new ShopLeagueShot().Show(game);
    }
}

internal sealed class ShopLettersShot() : ShopShot("letters");

internal sealed class ShopClippingsShot() : ShopShot("clippings");

internal sealed class ShopOffersShot() : ShopShot("offers");

/// <summary>A new player, for whom there are no offers yet.</summary>
internal sealed class ShopEmptyShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        ShopUI.OpenUI(TestContent.Id("shop/stores/offers"));
        game.Rest();
    }
}

/// <summary>The player can't get new goods again today, except as a patron.</summary>
internal sealed class ShopNoRefreshLeftShot : IShot
{
    public void Show(GameRig game)
    {
        ShopShot.Open(game, "today");
        for (var i = 0; i < 3; i++)
            game.Click("ShopUI/m_refreshButton");
        game.App.Run(1);
    }
}

/// <summary>The contents of a box, before it is bought.</summary>
internal sealed class ShopDetailsShot() : ShopShot("today")
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        LookInto(game, entry => entry.CatalogEntry?.PositionOverride == 6);
    }

    internal static void LookInto(GameRig game, Func<MORVShopItem, bool> which)
    {
        var shelf = Scene.All<CullToRect>().First(shelf => shelf.CullNodes.OfType<ShopDisplayPanelCullNodeData>().Any());
        var box = shelf.CullNodes.OfType<ShopDisplayPanelCullNodeData>().Select(entry => entry.ShopItem).First(which);
        var store = UIManager.Instance.GetUI<ShopUI>()!.Framework!;
        StoreItemDetailsUI.OpenUI(box, store.GetPurchaseCost(box), store, null);
        game.App.Run(1);
    }
}

/// <summary>A box with a bonus.</summary>
internal sealed class ShopBonusShot : IShot
{
    public void Show(GameRig game)
    {
        new ShopGuildShot().Show(game);
        ShopDetailsShot.LookInto(game, entry => entry.ItemDefinition?.name == "gold-box");
    }
}

/// <summary>A store with a currency that is won elsewhere. The first item is sold out, and the second will be available again later.</summary>
internal abstract class PrizeStoreShot(string store, string currency) : IShot
{
    public void Show(GameRig game)
    {
        var goods = game.Session.Loader.Require<MORVCatalogDefinitionTemplate>(TestContent.Id($"shop/catalogs/{store}")).Contents;
        game.EnterAs(GuildMemberRole.MEMBER);
        game.Arrange(call =>
        {
            call.Session.FinishBoards();
            call.Changes.Give(currency, 250);
            call.Session.SetLastRefreshTime(TestContent.Id($"shop/stores/{store}"), call.UtcNow);
            for (var i = 0; i < goods[0].PurchaseLimit; i++)
                call.Session.TrackPurchase(goods[0].BundleSKU, goods[0].GameItemID, call.UtcNow, 1);
            call.Session.TrackPurchase(goods[1].BundleSKU, goods[1].GameItemID, call.UtcNow, 1);
        });
        goods[1].m_cooldownTime = 5400;
        ShopUI.OpenUI(TestContent.Id($"shop/stores/{store}"));
        game.Rest();
        game.App.Run(1);
    }
}

internal sealed class ShopRingShot() : PrizeStoreShot("ring", "ZL-MORV2-BASIC-98");

internal sealed class ShopLeagueShot() : PrizeStoreShot("league", "ZL-MORV2-BASIC-99");

internal sealed class ShopGuildShot() : PrizeStoreShot("guild", "ZL-MORV2-BASIC-100");
