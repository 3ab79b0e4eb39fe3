namespace MORV.Shared;

/// <summary>Whether something can be bought now, or else why not. What the player can afford isn't asked.</summary>
public enum CanPurchaseResult
{
    PurchaseAllowed = 0,

    /// <summary>What has a cooldown is bought one at a time.</summary>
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

    /// <summary>There is no such slot, or nothing was picked for it.</summary>
    InvalidSlot = 12,

    /// <summary>The limit of a day, a week, a month or a lifetime.</summary>
    ItemPurchaseLimitReached = 13,
}
