namespace MORV.Tests;

internal sealed class SupportFormShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        SupportFormUI.OpenUI(_ => "", null);
        game.App.Run(0.6f);
    }
}

internal sealed class SupportTicketsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        SupportTicketsUI.OpenUI(
        [
            new(new(2026, 11, 30, 21, 14, 0), "The rain is heard before it is seen. It should at least knock."),
            new(new(2026, 11, 12, 19, 2, 0), "On Low Tide the ferry left without my heroes, and they say that it waved. They would like to be fetched, if it is no trouble, before the tide comes in again."),
        ], null);
        game.App.Run(0.6f);
    }
}
