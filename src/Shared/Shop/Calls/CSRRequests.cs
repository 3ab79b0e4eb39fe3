namespace MORV.Shared;

/// <summary>A developer's command that changes the player's shop data. An id of 0 or an empty SKU means all of them.</summary>
public abstract class CSRRequest : VadivEdaRequest
{
    public int m_gameItemID;
    public int m_storeID;
    public string? m_bundleSKU;
}

/// <summary>Makes the store choose new items.</summary>
public sealed class CSRClearAllSlotsRequest : CSRRequest
{
    public override string EndPoint => "CSRClearAllSlots";
}

public sealed class CSRResetItemPurchaseCountRequest : CSRRequest
{
    public override string EndPoint => "CSRResetItemPurchaseCount";
}

public sealed class CSRResetOfferCooldownRequest : CSRRequest
{
    public override string EndPoint => "CSRResetOfferCooldown";
}

public sealed class CSRResetPurchaseCooldownRequest : CSRRequest
{
    public override string EndPoint => "CSRResetPurchaseCooldown";
}

public sealed class CSRResetPurchaseCountRequest : CSRRequest
{
    public override string EndPoint => "CSRResetPurchaseCount";
}

public sealed class CSRResetRefreshRequest : CSRRequest
{
    public override string EndPoint => "CSRResetRefresh";
}

public sealed class CSRResetRefreshCooldownRequest : CSRRequest
{
    public override string EndPoint => "CSRResetRefreshCooldown";
}

public sealed class CSRResetRefreshCounterRequest : CSRRequest
{
    public override string EndPoint => "CSRResetRefreshCounter";
}

public sealed class CSRResetOfferCheckCooldownRequest : CSRRequest
{
    public override string EndPoint => "CSRResetOfferCheckCooldown";
}
