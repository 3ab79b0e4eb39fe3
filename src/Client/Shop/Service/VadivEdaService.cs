using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Communicates with the shop's service, and keeps its time.</summary>
public abstract class VadivEdaService : Singleton<VadivEdaService>, IVadivEdaServiceManager
{
    public const int UPDATE_SERVER_TIME_INTERVAL = 600;

    /// <summary>The device's time until the first answer arrives.</summary>
    private ServerTimeArgs m_lastServerTime = new(Clock.UtcNow.ToUnixMS());

    /// <summary>The time that decides when stores open and close.</summary>
    public static DateTime UtcNowServer => Instance.m_lastServerTime.UTC + Instance.m_lastServerTime.RequestAge;

    public virtual string API_NAME => VADIV_EDA_API;

    /// <returns>False if it can't be sent. The callback isn't called then.</returns>
    public bool SendRequest(VadivEdaRequest? request, Action<ServiceResponse?>? onResponseReceived) => request is not null
        && SendRequestInternal(request.EndPoint, new() { [ServiceRoutes.MESSAGE_FIELD] = request }, onResponseReceived);

    /// <returns>Null if there was no answer, or if it can't be read.</returns>
    public static T? ValidateResponse<T>(ServiceResponse? response) where T : VadivEdaResponse =>
        ValidateResponse(response, typeof(T)) as T;

    /// <inheritdoc cref="ValidateResponse{T}"/>
    public static VadivEdaResponse? ValidateResponse(ServiceResponse? response, Type responseType) =>
        response.Validate(responseType) as VadivEdaResponse;

    public virtual bool IsSuccessful(VadivEdaResponse? response) => response is { IsSuccessful: true };

    /// <summary>Requests a product. If the parameters contain a bundle's SKU, it's bought as a part of that bundle; otherwise it's free.</summary>
    /// <param name="onComplete">Receives the answer even if it's a refusal, or null if there was none.</param>
    /// <returns>False if it can't be sent. The callback isn't called then.</returns>
    public bool CreateItem<T>(string productID, ItemCreateParams createParams, Action<bool, T?>? onComplete) where T : VadivEdaResponse
    {
        VadivEdaRequest request = createParams.Sku == ""
            ? new CreateItemRequest
            {
                m_productID = productID,
                m_quantity = createParams.Quantity,
                m_customData = CreateCustomDataForCreateRequest(productID, createParams),
            }
            : new PurchaseProductRequest
            {
                m_bundleSKU = createParams.Sku,
                m_productID = productID,
                m_quantity = createParams.Quantity,
                m_transRefNum = createParams.TransRefNum,
                m_customData = CreateCustomDataForPurchaseRequest(productID, createParams),
            };
        return SendRequest(request, response =>
        {
            var answer = ValidateResponse<T>(response);
            onComplete?.Invoke(IsSuccessful(answer), answer);
        });
    }

    public IEnumerator RequestServerTime()
    {
        while (IsUsable)
        {
            SendRequest(new ServerTimeRequest(), response =>
            {
                if (ValidateResponse<ServerTimeResponse>(response) is { IsSuccessful: true } answer)
                    m_lastServerTime = new(answer.ServerTime);
            });
            yield return Wait.RealSeconds(UPDATE_SERVER_TIME_INTERVAL);
        }
    }

    protected override void OnCreateInstance() => Runnable.Run(RequestServerTime(), nameof(VadivEdaService));

    protected virtual VadivEdaRequest.RequestData? CreateCustomDataForCreateRequest(string productID, ItemCreateParams createParams) => null;

    protected virtual VadivEdaRequest.RequestData? CreateCustomDataForPurchaseRequest(string productID, ItemCreateParams createParams) => null;

    protected virtual bool SendRequestInternal(
        string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        Request(Append(API_NAME, call), form, response => onResponseReceived?.Invoke(response));
}

/// <summary>The manager that communicates with the shop's service.</summary>
public interface IVadivEdaServiceManager : ICoreManager;
