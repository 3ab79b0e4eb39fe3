using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The circumstances of a grant or a charge: whose, and why.</summary>
/// <param name="Source">A reason constant of <see cref="AccountingHelpers"/>.</param>
public sealed record GrantContext(PlayerChanges Changes, string Source, LedgerReason Reason = LedgerReason.Reward)
{
    private const int MAX_DEPTH = 16;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GrantHelpers));

    public GameSession Session => Changes.Session;

    /// <summary>The board, card or product that it comes from or is spent on; 0: none.</summary>
    public int SourceTID { get; init; }

    public string TransRefNum { get; init; } = "";

    /// <summary>What analytics learn about the occasion.</summary>
    public JObject? GameDetails { get; init; }

    /// <summary>It is shown as coming on top.</summary>
    public bool Bonus { get; init; }

    /// <summary>The inventory ids of the heroes who earned it, for what belongs to heroes.</summary>
    public IReadOnlyList<string> Team { get; init; } = [];

    /// <summary>The descriptors that boxes "of your choice" are opened with; null: their own.</summary>
    public List<int>? LootDescriptorTIDs { get; init; }

    private int Depth { get; init; }

    public void Grant(IEnumerable<SKUAmount?>? amounts, int times = 1)
    {
        foreach (var amount in (amounts ?? []).OfType<SKUAmount>())
            Grant(amount.ID, int.CreateSaturating((long)amount.Amount * times));
    }

    /// <summary>Nothing for an amount below 1.</summary>
    public void Grant(string sku, int amount)
    {
        if (amount <= 0)
            return;
        if (Session.ItemFactory.GetCreator(sku) is { } creator)
            creator.Grant(this, amount);
        else
            sm_log.Error($"{Source} grants \"{sku}\", which has no creator");
    }

    /// <summary>For the contents of a product. One that holds itself is a fault of the content, which undoes the call.</summary>
    internal GrantContext ForContents(ItemCreator container) =>
        Depth < MAX_DEPTH ? this with { Depth = Depth + 1 } : throw new ContentException($"{container.DebugName} contains itself");

    internal ItemCreateParams CreateParams(ItemCreator creator, int quantity) => new()
    {
        Quantity = quantity,
        Reason = Reason,
        Source = Source,
        Sku = creator.ProductID,
        TransRefNum = TransRefNum,
        OverrideTemplateID = SourceTID != 0 ? (uint)SourceTID : creator.ID,
        GameDetails = GameDetails,
        OverrideItemType = creator.ItemType,
    };
}
