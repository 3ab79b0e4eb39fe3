namespace MORV.Client;

/// <summary>The screen that shows a player's card at a larger size.</summary>
public sealed class PlayerInspectorUI : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel m_publicPlayerDataPanel = null!;

    /// <returns>Null if it couldn't be opened.</returns>
    public static PlayerInspectorUI? OpenUI(string playerHandleID)
    {
        var screen = UIManager.OpenTracked<PlayerInspectorUI>(MORVUISettings.Instance.PlayerInspectorUITID);
        screen?.Initialize(playerHandleID);
        return screen;
    }

    public void Initialize(string playerHandleID)
    {
        m_publicPlayerDataPanel.Initialize(playerHandleID);
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    [FromLayout]
    public void OnCloseClicked() => UIManager.CloseUI(this);
}
