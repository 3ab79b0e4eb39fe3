namespace MORV.Client;

/// <summary>The first phase: the title, until the player takes a seat.</summary>
public sealed class LobbyPhase : GamePhase
{
    private TitleUI? m_titleUI;

    public override string Name => nameof(LobbyPhase);

    public override bool Initialize()
    {
        m_titleUI = TitleUI.OpenUI();
        m_titleUI?.StartClicked += StartGame;
        m_titleUI?.ShowButtons(true);
        return true;
    }

    private static void StartGame() => GameManager.Instance.SetNextPhase(new HomePhase());
}
