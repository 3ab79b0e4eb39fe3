namespace MORV.Client;

// Commands that make the service load templates.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "loads an asset on the server")]
    private void LoadAsset(int tid) =>
        PlayerDataManager.Instance.CSRLoadAsset(tid, new CSRNetworkErrorHandler(() => LoadAsset(tid)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Sets player data to state")]
    private void SetOverrideState([CSRParameterTID(typeof(CombatOverrideSettings))] int overrideTID) =>
        PlayerDataManager.Instance.CSRSetOverrideState(overrideTID, new CSRNetworkErrorHandler(() => SetOverrideState(overrideTID)));
}
