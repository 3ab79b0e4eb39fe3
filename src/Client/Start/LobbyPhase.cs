namespace MORV.Client;

/// <summary>The first phase: the title, until the player takes a seat.</summary>
public sealed class LobbyPhase : GamePhase
{
    public override string Name => nameof(LobbyPhase);

    public override bool Initialize()
    {
        TitleUI.OpenUI()?.StartClicked += StartGame;
        return true;
    }

    private static void StartGame()
    {
        if (OnScreen.Of<IGameModeOnScreen>(GameManager.Session.TowerMode)?.TryRestoreSession(GameManager.Session) != true)
            GameManager.Instance.SetNextPhase(new HomePhase());
    }
}
