using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>For developers: has the service put large containers into the player's save, and take them out again.</summary>
public sealed class TestCasesManager : MonoSingleton<TestCasesManager>
{
    public const string SERVICE_API = TEST_CASES_API;

    /// <returns>False: it can't be sent.</returns>
    public bool SendCGSRequest(string api, string call, object? data, Action<ServiceResponse?>? responseHandler) =>
        ServiceManager.Instance.SendCGSRequest(api, call, data, responseHandler, blockPlayerInput: true);

    /// <param name="responseHandler">Gets null if the call can't be sent, or if no answer could be had.</param>
    public void CreateLargePersistObjects(Action<ServiceResponse?>? responseHandler, CreateLargePersistObjectRequestMessage requestMessage) =>
        Send(nameof(CreateLargePersistObjects), requestMessage, responseHandler);

    /// <inheritdoc cref="CreateLargePersistObjects"/>
    public void DeleteLargePersistObjects(Action<ServiceResponse?>? responseHandler, DeleteLargePersistObjectRequestMessage requestMessage) =>
        Send(nameof(DeleteLargePersistObjects), requestMessage, responseHandler);

    private void Send(string call, object requestMessage, Action<ServiceResponse?>? responseHandler)
    {
        if (SendCGSRequest(SERVICE_API, call, requestMessage, responseHandler))
            return;
        ServiceManager.LogError(PlayerDataResponseStatus.SendError, "Error Test Case Command Message to server", call);
        responseHandler?.Invoke(null);
    }
}
