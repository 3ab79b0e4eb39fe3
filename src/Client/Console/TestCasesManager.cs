using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>For developers: makes the service add large containers to the player's save, or remove them again.</summary>
public sealed class TestCasesManager : MonoSingleton<TestCasesManager>
{
    public const string SERVICE_API = TEST_CASES_API;

    /// <returns>False if the request can't be sent.</returns>
    public bool SendCGSRequest(string api, string call, object? data, Action<ServiceResponse?>? responseHandler) =>
        ServiceManager.Instance.SendCGSRequest(api, call, data, responseHandler, blockPlayerInput: true);

    /// <param name="responseHandler">Receives null if the request can't be sent or isn't answered.</param>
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
