using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Something that was sent to the player. Gifts of different classes are never equal.</summary>
public abstract record Gift
{
    private readonly string? m_sku;
    private readonly int m_quantity;

    protected Gift(string? sku, int quantity)
    {
        m_sku = sku ?? "";
        m_quantity = quantity;
    }

    public string SKU => m_sku ?? "";
    public int Quantity => m_quantity;

    public bool IsValid(GameSession session) => session.ItemFactory.GetCreator(SKU) is not null;

    /// <summary>Grants the gift. If the game doesn't know the SKU, nothing happens.</summary>
    /// <param name="displayList">Receives what to display for the gift.</param>
    public void Collect(PlayerChanges changes, string reason, JObject? gameDetails = null, ICollection<DisplayInfo>? displayList = null)
    {
        if (changes.Session.ItemFactory.GetCreator(SKU) is not { } creator)
            return;
        var context = new GrantContext(changes, reason, LedgerReason.Gift)
        {
            TransRefNum = PurchaseInfo.CreateNewTransactionRefNum(),
            GameDetails = gameDetails,
        };
        context.Grant(SKU, Quantity);
        if (displayList is not null)
            creator.BuildDisplayInfo(changes.Session, Quantity, displayList);
    }
}
