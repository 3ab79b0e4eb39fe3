namespace MORV.Client;

// Commands that simulate failures of the network and the service.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = "WWW", m_description = "Simulate going offline or online")]
    private void AirplaneMode([CSRParameterBool] bool offline) =>
        ApplicationSettings.Instance.SetValue(WWWSettings.Prefix, WWWSettings.ALWAYS_OFFLINE, offline);

    [CSRCommand(m_category = "WWW", m_description = "Force the reset token logic")]
    private void ResetToken() => WWWManager.ResetToken();

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL,
        m_description = "Forces a service error on the next service request, useful for testing error handling")]
    private void ForcePlayerDataError() => PlayerDataManager.Instance.CSRForcedErrorCode = PlayerDataResponseStatus.InvalidRequest;

    /// <param name="endpointName">The name of the call, without its service.</param>
    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "On the next invocation of the specified endpoint, "
        + "it is forced to behave as if its request was dropped before reaching the server")]
    private void SimulateDroppedRequest(string endpointName) => ServiceManager.Instance.CSRSimulateDroppedRequestEndpoint = endpointName;

    /// <inheritdoc cref="SimulateDroppedRequest"/>
    /// <remarks>The service still carries out the call, so a retry carries it out twice.</remarks>
    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "On the next invocation of the specified endpoint, "
        + "it is forced to behave as if the server response was dropped before returning to the client")]
    private void SimulateDroppedResponse(string endpointName) => ServiceManager.Instance.CSRSimulateDroppedResponseEndpoint = endpointName;
}
