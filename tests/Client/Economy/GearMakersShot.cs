namespace MORV.Tests;

/// <summary>One piece of gear from each maker, side by side.</summary>
internal sealed class GearMakersShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var makers = game.Session.ItemFactory.AllCreators.Where(creator => creator.ProductID.StartsWith("ZL-MORV2-GEAR"))
            .GroupBy(creator => creator.ProductID.Split('-')[3]);
        RewardsUI.OpenUI(makers.SelectMany((pieces, index) => pieces.ElementAt(index * 6 + 2).CreateDisplayInfo(game.Session, 1)));
        game.App.Run(3);
    }
}
