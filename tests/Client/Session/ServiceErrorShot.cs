namespace MORV.Tests;

/// <summary>The message when the service doesn't respond.</summary>
public sealed class ServiceErrorShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Service.Stop();
        PlayerDataManager.Instance.RequestAndApply(
            Purchase.API, Purchase.CALL, Purchase.Request(), new SilentNetworkErrorHandler());
        game.RunUntil(() => Scene.All<MessageBox>().Count > 0);
        game.App.Run(1);
    }
}
