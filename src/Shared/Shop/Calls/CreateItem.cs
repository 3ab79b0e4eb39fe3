namespace MORV.Shared;

/// <summary>Asks the shop's item service for a product, without naming a price.</summary>
public sealed class CreateItemRequest
{
    public string m_productID = "";
    public int m_quantity;
}

/// <summary>An answer of the shop's item service.</summary>
public class VadivEdaResponse
{
    public int m_status;
    public VadivEdaServiceErrorCode m_errorCode;
    public string m_statusMessage = "";

    public bool IsSuccessful => m_status == 0 && m_errorCode == VadivEdaServiceErrorCode.None;
}

/// <summary>An answer of the item service with all that it has changed.</summary>
public sealed class MORVVadivEdaResponse : VadivEdaResponse
{
    public InventoryModifyingResponseMessage? m_mods;
}

/// <summary>The numbers are what travels, so none may change.</summary>
public enum VadivEdaServiceErrorCode
{
    Unknown = -1, None, RequestEmpty, InvalidRequest, ServerResponseNull, ServerError, MessageUnreadable, BundleNotFound,
    PurchaseDenied, InsufficientFunds, CreateProductFailed, LoadPlayerDataFailed, MaxValue,
}
