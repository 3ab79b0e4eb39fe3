namespace MORV.Tests;

internal sealed class AdvertShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        AdvertUI.OpenUI(() => { }, () => { });
        game.App.Run(1);
    }
}
