using System.Globalization;
using SQLite;

namespace MORV.Service;

/// <summary>What a rotating store shows to one player. It is drawn once, and kept until the store's next refresh.</summary>
internal sealed class Shelf(Call call, int storeID)
{
    private string Key => $"{call.Account.ProfileID}/{storeID.ToString(CultureInfo.InvariantCulture)}";

    /// <summary>Returns what was drawn, or null if nothing was, or not from the current catalogue and version of the store's settings.</summary>
    public List<CatalogEntry>? Find(ServiceShop shop) =>
        call.Database.Find<ShelfRow>(Key) is { } kept && kept.CatalogTID == shop.Catalog.TID && kept.Version >= VersionOf(shop)
            ? [.. kept.Slots.Split('\n').Select(shop.Catalog.GetCatalogEntry).OfType<CatalogEntry>()]
            : null;

    /// <summary>Whether the entries were drawn with an older version of the store's settings, and have to be drawn again.</summary>
    public bool IsOutdated(ServiceShop shop) => call.Database.Find<ShelfRow>(Key) is { } kept && kept.Version < VersionOf(shop);

    public List<CatalogEntry> Fill(ServiceShop shop, int slotCount)
    {
        var drawn = Draw(shop, slotCount);
        call.Database.InsertOrReplace(new ShelfRow
        {
            Key = Key,
            Profile = call.Account.ProfileID,
            StoreTID = storeID,
            CatalogTID = shop.Catalog.TID,
            Version = VersionOf(shop),
            Slots = string.Join('\n', drawn.Select(entry => entry.BundleSKU)),
        });
        return drawn;
    }

    public void Clear() => call.Database.Delete<ShelfRow>(Key);

    /// <param name="storeID">0 for all stores.</param>
    public static void Clear(Call call, int storeID) => call.Database.Execute(
        "DELETE FROM shelves WHERE Profile = ?1 AND ?2 IN (0, StoreTID)", call.Account.ProfileID, storeID);

    private static int VersionOf(ServiceShop shop) => shop.ActiveConfig!.RefreshSettings?.ForceRefreshOnVersionChange ?? 0;

    /// <summary>
    /// Draws entries at random by their weight. Each fixed position is filled only once, and two entries for the same item are both drawn
    /// only if both allow duplicates.
    /// </summary>
    private List<CatalogEntry> Draw(ServiceShop shop, int slotCount)
    {
        List<CatalogEntry> left =
        [
            .. shop.Catalog.Contents.Where(entry => entry.Weight > 0 && shop.IsOnSale(entry)),
        ];
        List<CatalogEntry> drawn = [];
        while (drawn.Count < slotCount && WeightedList.Roll(left, call.RNG.Logged()) is { } next)
        {
            drawn.Add(next);
            left.RemoveAll(other => other == next
                || (other.PositionOverride != 0 && other.PositionOverride == next.PositionOverride)
                || (other.GameItemID == next.GameItemID && !(other.AllowDuplicates && next.AllowDuplicates)));
        }
        return [.. drawn.OrderBy(entry => entry.PositionOverride)];
    }
}

internal sealed class ShelfDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM shelves WHERE Profile = ?", account.ProfileID);
}

[Table("shelves")]
internal sealed class ShelfRow
{
    /// <summary>The profile and the store.</summary>
    [PrimaryKey]
    public string Key { get; set; } = "";

    [Indexed]
    public string Profile { get; set; } = "";

    public int StoreTID { get; set; }
    public int CatalogTID { get; set; }

    /// <summary>The version of the store's settings with which this was drawn.</summary>
    public int Version { get; set; }

    /// <summary>The SKUs of the bundles, one per line.</summary>
    public string Slots { get; set; } = "";
}
