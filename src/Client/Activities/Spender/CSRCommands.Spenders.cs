namespace MORV.Client;

// Lets developers choose tiered spenders by name.
public sealed partial class CSRCommands
{
    // The three spenders that return regularly.
    public const int TIERED_SPENDER_A_TID = 851344819, TIERED_SPENDER_B_TID = 972344697, TIERED_SPENDER_C_TID = 1282382113;

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Starts the new player tiered spender activity")]
    private void StartNewPlayerTieredSpender() => StartActivityInternal<NewPlayerTieredSpenderActivityTemplate>();

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Stops the new player tiered spender activity")]
    private void StopNewPlayerTieredSpender() => StopActivityInternal<NewPlayerTieredSpenderActivityTemplate>();

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Starts the standard tiered spender A activity")]
    private void StartStandardTieredSpenderA() => StartActivity(TIERED_SPENDER_A_TID);

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Stops the standard tiered spender A activity")]
    private void StopStandardTieredSpenderA() => StopActivity(TIERED_SPENDER_A_TID);

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Starts the standard tiered spender B activity")]
    private void StartStandardTieredSpenderB() => StartActivity(TIERED_SPENDER_B_TID);

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Stops the standard tiered spender B activity")]
    private void StopStandardTieredSpenderB() => StopActivity(TIERED_SPENDER_B_TID);

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Starts the standard tiered spender C activity")]
    private void StartStandardTieredSpenderC() => StartActivity(TIERED_SPENDER_C_TID);

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Stops the standard tiered spender C activity")]
    private void StopStandardTieredSpenderC() => StopActivity(TIERED_SPENDER_C_TID);
}
