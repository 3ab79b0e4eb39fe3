using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>An amount that somebody sent the player. Gifts of different kinds are never equal.</summary>
public abstract record Gift
{
    private readonly string? m_sku;
    private readonly int m_quantity;

    protected Gift(string? sku, int quantity) => (m_sku, m_quantity) = (sku ?? "", quantity);

    public string SKU => m_sku ?? "";
    public int Quantity => m_quantity;

    public bool IsValid(GameSession session) => session.ItemFactory.GetCreator(SKU) is not null;

    /// <summary>A gift of something that the game doesn't know gives nothing.</summary>
    /// <param name="displayList">Gets what the gift is shown as.</param>
    public void Collect(PlayerChanges changes, string reason, JObject? gameDetails = null, ICollection<DisplayInfo>? displayList = null)
    {
        if (changes.Session.ItemFactory.GetCreator(SKU) is not { } creator)
            return;
        var work = new GrantContext(changes, reason, LedgerReason.Gift)
        {
            TransRefNum = PurchaseInfo.CreateNewTransactionRefNum(),
            GameDetails = gameDetails,
        };
        work.Grant(SKU, Quantity);
        if (displayList is not null)
            creator.BuildDisplayInfo(changes.Session, Quantity, displayList);
    }
}
