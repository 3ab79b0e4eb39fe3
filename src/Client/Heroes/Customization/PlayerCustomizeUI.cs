namespace MORV.Client;

/// <summary>Where the player dresses profile and token: a tab each for picture and frame, the board's die, and the token's parts.</summary>
public sealed class PlayerCustomizeUI : Component
{
    public const string AVATAR_TAB_NAME = "AvatarTab", BOARD_DICE_TAB_NAME = "BoardDiceTab", TOKEN_TAB_NAME = "TokenTab";

    private readonly TabGroup m_tabGroup = null!;

    /// <returns>Null: it couldn't be opened.</returns>
    public static PlayerCustomizeUI? OpenUI() => !GameManager.HasInstance || GameManager.ShuttingDown
        ? null
        : UIManager.OpenTracked<PlayerCustomizeUI>(MORVUISettings.Instance.m_playerCustomizeUITID);

    public void OnCloseUI()
    {
        if (UIManager.IsUsable)
            UIManager.CloseUI(this);
    }

    /// <param name="tabName">One of the names above.</param>
    public void SelectTab(string tabName) => m_tabGroup.SelectTab(tabName);
}
