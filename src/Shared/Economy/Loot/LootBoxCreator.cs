using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of a loot box. Granting one opens it.</summary>
public sealed class LootBoxCreator : DefinitionCreator
{
    [TemplateIDField(typeof(LootBoxBase), Required = true)] private readonly int m_lootBoxTID;

    public override int TemplateTID => m_lootBoxTID;
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    public static void Open(GrantContext context, LootBoxBase box)
    {
        var participant = new EventParticipant(context.Session);
        if (context.LootDescriptorTIDs is { Count: > 0 } chosen)
            participant.AddData(new DynamicLootEventData(chosen));

        // Grant what was drawn several times at once, so that a reward screen shows it once.
        foreach (var drawn in LootBoxBase.PreRollLootBoxResults(box, participant).GroupBy(result => (result.SKU, result.Bonus)))
            (context with { Bonus = context.Bonus || drawn.Key.Bonus }).Grant(drawn.Key.SKU, drawn.Sum(result => result.Quantity));
    }

    public LootBoxBase? GetTemplate(AssetLoader loader) => loader.LoadAsset<LootBoxBase>(m_lootBoxTID);

    public override void Grant(GrantContext context, int amount)
    {
        var session = context.Session;
        for (var i = 0; i < amount; i++)
        {
            var replacement = session.GetSaveDataByType<LootBoxSaveData>()?.TakeReplacement(ProductID);
            if ((session.ItemFactory.GetCreator<LootBoxCreator>(replacement) ?? this).GetTemplate(session.Loader) is { } box)
                Open(context.ForContents(this), box);
        }
    }
}
