using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The details of a grant or a charge: for which player, and why.</summary>
/// <param name="Source">One of the reasons in <see cref="AccountingHelpers"/>.</param>
public sealed record GrantContext(PlayerChanges Changes, string Source, LedgerReason Reason = LedgerReason.Reward)
{
    private const int MAX_DEPTH = 16;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GrantHelpers));

    public GameSession Session => Changes.Session;

    /// <summary>The board, card or product from which it comes or on which it is spent; 0 for none.</summary>
    public int SourceTID { get; init; }

    /// <summary>The item type of the product from which it comes; null to use the type of what is granted or charged.</summary>
    public ItemType? SourceType { get; init; }

    public string TransRefNum { get; init; } = "";

    /// <summary>Details for the analytics.</summary>
    public JObject? GameDetails { get; init; }

    /// <summary>Whether it is displayed as a bonus.</summary>
    public bool Bonus { get; init; }

    /// <summary>The inventory ids of the heroes who earned it, for rewards that go to heroes.</summary>
    public IReadOnlyList<string> Team { get; init; } = [];

    /// <summary>The chosen descriptors for loot boxes that offer a choice; null for their defaults.</summary>
    public List<int>? LootDescriptorTIDs { get; init; }

    private int Depth { get; init; }

    public void Grant(IEnumerable<SKUAmount?>? amounts, int times = 1)
    {
        foreach (var amount in (amounts ?? []).OfType<SKUAmount>())
            Grant(amount.ID, int.CreateSaturating((long)amount.Amount * times));
    }

    /// <summary>Grants an amount. Does nothing if it is 0 or less.</summary>
    public void Grant(string sku, int amount)
    {
        if (amount <= 0)
            return;
        if (Session.ItemFactory.GetCreator(sku) is { } creator)
            creator.Grant(this, amount);
        else
            sm_log.Error($"{Source} grants \"{sku}\", which has no creator");
    }

    /// <summary>Returns the context for a product's contents. This fails if a product contains itself, which is an error in the content.</summary>
    internal GrantContext ForContents(ItemCreator container) =>
        Depth < MAX_DEPTH ? this with { Depth = Depth + 1 } : throw new ContentException($"{container.DebugName} contains itself");

    /// <inheritdoc cref="ForContents(ItemCreator)"/>
    /// <param name="templateTID">The product's template, which the ledger names as the source.</param>
    internal GrantContext ForContents(ItemCreator container, int templateTID) =>
        ForContents(container) with { SourceTID = templateTID, SourceType = container.ItemType };

    internal ItemCreateParams CreateParams(ItemCreator creator, int quantity) => new()
    {
        Quantity = quantity,
        Reason = Reason,
        Source = Source,
        Sku = creator.ProductID,
        TransRefNum = TransRefNum,
        OverrideTemplateID = SourceTID != 0 ? (uint)SourceTID : creator.ID,
        GameDetails = GameDetails,
        OverrideItemType = SourceType ?? creator.ItemType,
    };
}
