using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>The shop at one of its stores, for a player who has come far enough for the offers.</summary>
internal abstract class ShopShot(string store) : IShot
{
    public virtual void Show(GameRig game) => Open(game, store);

    internal static void Open(GameRig game, string store)
    {
        game.Arrange(call =>
        {
            call.Changes.Give(AMBER, 840);
            call.Changes.Give(GOLD, 1500);
            foreach (var board in new[] { "candle-row", "the-post-road", "standing-water", "low-tide" })
                call.Session.AddBoardState(new() { m_boardTID = TestContent.Id($"boards/{board}"), m_storyStepIndex = 99 });
        });
        game.Enter(new HomePhase());
        ShopUI.OpenUI(TestContent.Id($"shop/stores/{store}"));
        game.Rest();
        game.App.Run(1);
    }
}

internal sealed class ShopTodayShot() : ShopShot("today");

internal sealed class ShopLettersShot() : ShopShot("letters");

internal sealed class ShopClippingsShot() : ShopShot("clippings");

internal sealed class ShopOffersShot() : ShopShot("offers");

internal sealed class ShopRingShot() : ShopShot("ring");

/// <summary>What is in a box, before it is bought.</summary>
internal sealed class ShopDetailsShot() : ShopShot("offers")
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("ShopUI/m_bundleListLayoutInfo/m_entryButton");
        game.App.Run(1);
    }
}
