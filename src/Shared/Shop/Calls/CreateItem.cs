namespace MORV.Shared;

/// <summary>Asks the shop's item service for a product, without naming a price.</summary>
public sealed class CreateItemRequest
{
    public string m_productID = "";
    public int m_quantity;
}

/// <summary>An answer of the shop's item service.</summary>
public class VadivEdaResponse : IRefusable
{
    public int m_status;
    public VadivEdaServiceErrorCode m_errorCode;
    public string m_statusMessage = "";

    public bool IsSuccessful => m_status == 0 && m_errorCode == VadivEdaServiceErrorCode.None;

    Enum? IRefusable.RefusedWith => m_errorCode == VadivEdaServiceErrorCode.None ? null : m_errorCode;

    void IRefusable.Refuse(Enum code) => m_errorCode = code switch
    {
        VadivEdaServiceErrorCode own => own,
        PlayerDataResponseStatus.CantAfford => VadivEdaServiceErrorCode.InsufficientFunds,
        PlayerDataResponseStatus.NoGameSession => VadivEdaServiceErrorCode.LoadPlayerDataFailed,
        _ => VadivEdaServiceErrorCode.InvalidRequest,
    };
}

/// <summary>An answer of the item service with all that it has changed.</summary>
public sealed class MORVVadivEdaResponse : VadivEdaResponse, IHoldsModifications
{
    public InventoryModifyingResponseMessage? m_mods;

    InventoryModifyingResponseMessage? IHoldsModifications.Modifications { get => m_mods; set => m_mods = value; }
}

/// <summary>The numbers are what travels, so none may change.</summary>
public enum VadivEdaServiceErrorCode
{
    Unknown = -1, None, RequestEmpty, InvalidRequest, ServerResponseNull, ServerError, MessageUnreadable, BundleNotFound,
    PurchaseDenied, InsufficientFunds, CreateProductFailed, LoadPlayerDataFailed, MaxValue,
}
