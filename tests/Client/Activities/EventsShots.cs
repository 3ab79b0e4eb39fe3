namespace MORV.Tests;

internal class ThisWeekShot : IShot
{
    public virtual void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 4).OnFriday();
        game.Click("HomeUI/events");
    }
}

/// <summary>The size of the cards when more than three lie on the table.</summary>
internal sealed class BusyWeekShot : ThisWeekShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        UIManager.Instance.GetUI<ActivitiesUI>()!.Owner.GetBelow<Grid>()!.CellSize = new(296, 290);
        game.App.Run(0.1f);
    }
}
