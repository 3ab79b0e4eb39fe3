namespace MORV.Shared;

/// <summary>Requests new contents for a store.</summary>
public sealed class RefreshShopRequest : ShopRequest
{
    /// <summary>Whether the player pays for the refresh. Otherwise it must be due.</summary>
    public bool m_manual;

    public override string EndPoint => "RefreshShop";
}

public class RefreshShopResponse : VadivEdaResponse
{
    public RefreshShopResponse()
    {
    }

    public RefreshShopResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }
}

/// <summary>Contains all changes except for the price, which the game has already deducted itself.</summary>
public sealed class MORVRefreshShopResponse : RefreshShopResponse, IHasModifications
{
    private InventoryModifyingResponseMessage? m_inventoryModMessage;

    public MORVRefreshShopResponse()
    {
    }

    public MORVRefreshShopResponse(VadivEdaServiceErrorCode errorCode, InventoryModifyingResponseMessage? inventoryModMessage)
        : base(errorCode) => m_inventoryModMessage = inventoryModMessage;

    public InventoryModifyingResponseMessage? InventoryModMessage => m_inventoryModMessage;

    InventoryModifyingResponseMessage? IHasModifications.Modifications
    {
        get => m_inventoryModMessage;
        set => m_inventoryModMessage = value;
    }
}
