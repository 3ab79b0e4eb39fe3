namespace MORV.Shared;

/// <summary>A response of the shop service.</summary>
[Tagged]
public class VadivEdaResponse : IRefusable
{
    private int m_status;
    public VadivEdaServiceErrorCode m_errorCode;
    private string m_statusMessage = "";

    public VadivEdaResponse()
    {
    }

    public VadivEdaResponse(VadivEdaServiceErrorCode errorCode) => m_errorCode = errorCode;

    public VadivEdaResponse(int status, string statusMessage) : this(VadivEdaServiceErrorCode.ServerError)
    {
        m_status = status;
        StatusMessage = statusMessage;
    }

    public int Status { get => m_status; set => m_status = value; }
    public VadivEdaServiceErrorCode ErrorCode { get => m_errorCode; set => m_errorCode = value; }
    public string StatusMessage { get => m_statusMessage; set => m_statusMessage = value ?? ""; }

    public bool IsSuccessful => m_status == 0 && m_errorCode == VadivEdaServiceErrorCode.None;

    Enum? IRefusable.RefusedWith => m_errorCode == VadivEdaServiceErrorCode.None ? null : m_errorCode;

    void IRefusable.Refuse(Enum code) => m_errorCode = code switch
    {
        VadivEdaServiceErrorCode own => own,
        ShopServiceErrorCode ofShop => (VadivEdaServiceErrorCode)ofShop,
        PlayerDataResponseStatus.CantAfford => VadivEdaServiceErrorCode.InsufficientFunds,
        PlayerDataResponseStatus.NoGameSession => VadivEdaServiceErrorCode.LoadPlayerDataFailed,
        _ => VadivEdaServiceErrorCode.InvalidRequest,
    };
}

/// <summary>A response of the shop service with all resulting changes.</summary>
public sealed class MORVVadivEdaResponse : VadivEdaResponse, IHasModifications
{
    private InventoryModifyingResponseMessage? m_mods;

    public MORVVadivEdaResponse()
    {
    }

    public MORVVadivEdaResponse(InventoryModifyingResponseMessage? mods) => m_mods = mods;

    public InventoryModifyingResponseMessage? Mods => m_mods;

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => m_mods; set => m_mods = value; }
}

/// <summary>The numeric values are sent over the network, so they must not change.</summary>
public enum VadivEdaServiceErrorCode
{
    Unknown = -1, None, RequestEmpty, InvalidRequest, ServerResponseNull, ServerError, MessageUnreadable, BundleNotFound,
    PurchaseDenied, InsufficientFunds, CreateProductFailed, LoadPlayerDataFailed, MaxValue,
}

/// <summary>The error codes of stores. They are sent in the same field as the codes above, so their values start where those end.</summary>
public enum ShopServiceErrorCode
{
    Unknown = VadivEdaServiceErrorCode.MaxValue, LoadShopFailed, ConfigUnavailable, LoadCatalogFailed, RefreshNotAllowed,
    LoadOfferBundleFailed,
}
