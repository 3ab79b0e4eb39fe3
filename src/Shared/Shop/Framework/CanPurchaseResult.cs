namespace MORV.Shared;

/// <summary>Whether something can currently be bought, or the reason why not. Doesn't consider whether the player can afford it.</summary>
public enum CanPurchaseResult
{
    PurchaseAllowed = 0,

    /// <summary>Items with a cooldown can only be bought one at a time.</summary>
    BulkPurchaseDeniedWithCooldown = 1,
    BundlePurchaseLimitReached = 2,
    CooldownIsActive = 3,
    Expired = 4,
    FailedRequirements = 5,
    InsufficientGuildLevel = 6,
    InsufficientVIPLevel = 7,
    InvalidBundleSKU = 8,
    InvalidItem = 9,
    InvalidProduct = 10,
    InvalidCatalogEntry = 10,
    InvalidQuantity = 11,

    /// <summary>There is no such slot, or nothing was chosen for it.</summary>
    InvalidSlot = 12,

    /// <summary>The daily, weekly, monthly or lifetime limit has been reached.</summary>
    ItemPurchaseLimitReached = 13,
}
