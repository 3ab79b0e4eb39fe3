using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>A purchase that the service refuses, and one that succeeds.</summary>
internal sealed class PurchaseRefusedShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        Buy(game, TestContent.Id("shop/stores/letters"), amber: 100);
    }

    internal static void Buy(GameRig game, int storeID, int amber)
    {
        game.Arrange(call => call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = amber }));
        var shop = new TestShop(storeID);
        game.Settle();
        var isOver = false;
        shop.Framework.PurchaseItem(shop.Slots[0], 1, _ => isOver = true);
        game.RunUntil(() => isOver);
        game.App.Errors.Clear();
        game.Rest();
    }
}

internal sealed class PurchaseShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        PurchaseRefusedShot.Buy(game, TestContent.Id("shop/stores/letters"), amber: 400);
        game.App.Run(1);
    }
}
