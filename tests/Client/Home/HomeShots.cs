namespace MORV.Tests;

internal sealed class TitleShot : IShot
{
    public void Show(GameRig game) => game.Enter(new LobbyPhase());
}

internal sealed class HomeShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.App.Run(1);
    }
}

internal sealed class OptionsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        Hand.Click("ResourcesUI/options");
        game.App.Run(0.5f);
    }
}

internal sealed class MessageShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        Hand.Press(Key.Back);
        game.App.Run(0.5f);
    }
}

internal sealed class LoadingShot : IShot
{
    public void Show(GameRig game)
    {
        LoadingScreen.Show();
        game.App.Run(0.4f);
    }
}
