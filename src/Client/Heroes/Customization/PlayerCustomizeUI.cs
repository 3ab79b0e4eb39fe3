namespace MORV.Client;

/// <summary>
/// The screen for customizing the player's profile and token, with tabs for the picture and its frame, the board's die, and the parts of
/// the token.
/// </summary>
public sealed class PlayerCustomizeUI : Component
{
    [PublicAPI] public const string AVATAR_TAB_NAME = "AvatarTab", BOARD_DICE_TAB_NAME = "BoardDiceTab", TOKEN_TAB_NAME = "TokenTab";

    [FromLayout] private readonly TabGroup m_tabGroup = null!;

    /// <returns>Null if it couldn't be opened.</returns>
    public static PlayerCustomizeUI? OpenUI() => !GameManager.HasInstance || GameManager.ShuttingDown
        ? null
        : UIManager.OpenTracked<PlayerCustomizeUI>(MORVUISettings.Instance.PlayerCustomizeUITID);

    [FromLayout]
    public void OnCloseUI()
    {
        if (UIManager.IsUsable)
            UIManager.CloseUI(this);
    }

    /// <param name="tabName">One of this class's constants.</param>
    [PublicAPI]
    public void SelectTab(string tabName) => m_tabGroup.SelectTab(tabName);
}
