namespace MORV.Shared;

/// <summary>Asks for other things in a store.</summary>
public sealed class RefreshShopRequest : ShopRequest
{
    /// <summary>The player pays for it. Otherwise its time must have come.</summary>
    public bool m_manual;

    public override string EndPoint => "RefreshShop";
}

public class RefreshShopResponse : VadivEdaResponse;

/// <summary>With all that the refresh has changed, but for its price: the game has taken that already.</summary>
public sealed class MORVRefreshShopResponse : RefreshShopResponse, IHasModifications
{
    public InventoryModifyingResponseMessage? m_inventoryModMessage;

    public InventoryModifyingResponseMessage? InventoryModMessage => m_inventoryModMessage;

    InventoryModifyingResponseMessage? IHasModifications.Modifications
    {
        get => m_inventoryModMessage;
        set => m_inventoryModMessage = value;
    }
}
