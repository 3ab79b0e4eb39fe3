namespace MORV.Tests;

internal class RewardsShot : IShot
{
    protected virtual int Count => 5;

    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var session = game.Session;
        (string SKU, int Amount)[] rewards =
        [
            (AccountingHelpers.GOLD_CURRENCY, 4200), ("ZL-MORV2-GEAR-CANDLE-MACE-COMMON", 1),
            (AccountingHelpers.DICEROLLS_CURRENCY, 5), (AccountingHelpers.PLAYER_XP_SKU, 30),
            .. session.ItemFactory.AllCreators.Where((_, index) => index % 7 == 0).Reverse().Select(creator => (creator.ProductID, 1)),
        ];
        RewardsUI.OpenUI(rewards
            .SelectMany(reward => session.ItemFactory.GetCreator(reward.SKU)!.CreateDisplayInfo(session, reward.Amount))
            .Take(Count));
        game.App.Run(2);
    }
}

internal sealed class ManyRewardsShot : RewardsShot
{
    protected override int Count => 14;
}
