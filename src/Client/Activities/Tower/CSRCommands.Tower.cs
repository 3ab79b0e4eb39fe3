namespace MORV.Client;

// Commands for the tower, which also open and close it.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Resets tower mode")]
    private void ResetTowerMode() => PlayerDataManager.Instance.CSRResetTowerMode(new CSRNetworkErrorHandler(ResetTowerMode));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Tell the server to open or close tower")]
    private void FlipTowerModeActiveState() =>
        PlayerDataManager.Instance.CSRFlipTowerModeActiveState(new CSRNetworkErrorHandler(FlipTowerModeActiveState));
}
