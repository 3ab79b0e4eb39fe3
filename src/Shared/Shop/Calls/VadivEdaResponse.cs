namespace MORV.Shared;

/// <summary>An answer of the shop's service.</summary>
[Tagged]
public class VadivEdaResponse : IRefusable
{
    public int m_status;
    public VadivEdaServiceErrorCode m_errorCode;
    public string m_statusMessage = "";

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

/// <summary>An answer of the shop's service with all that it has changed.</summary>
public sealed class MORVVadivEdaResponse : VadivEdaResponse, IHasModifications
{
    public InventoryModifyingResponseMessage? m_mods;

    public InventoryModifyingResponseMessage? Mods => m_mods;

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => m_mods; set => m_mods = value; }
}

/// <summary>The numbers are what travels, so none may change.</summary>
public enum VadivEdaServiceErrorCode
{
    Unknown = -1, None, RequestEmpty, InvalidRequest, ServerResponseNull, ServerError, MessageUnreadable, BundleNotFound,
    PurchaseDenied, InsufficientFunds, CreateProductFailed, LoadPlayerDataFailed, MaxValue,
}

/// <summary>The codes of the stores. They travel in the place of the others, and go on where those end.</summary>
public enum ShopServiceErrorCode
{
    Unknown = VadivEdaServiceErrorCode.MaxValue, LoadShopFailed, ConfigUnavailable, LoadCatalogFailed, RefreshNotAllowed,
    LoadOfferBundleFailed,
}
