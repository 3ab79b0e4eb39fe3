namespace MORV.Shared;

/// <summary>A row that stands for all SKUs with certain descriptors, such as "any rare die". Each of them is equally likely.</summary>
public class DescriptorLootEntry : LootEntry
{
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];
    public int m_minAmount = 1;
    public int m_maxAmount = 1;

    /// <summary>The chance that this row gives anything when it is drawn.</summary>
    public float m_successRate = 1;

    /// <summary>The descriptor that is displayed for the row in a list of the box's contents.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_displayDescriptorTID;

    public bool m_storeBonus;

    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;

    public virtual IReadOnlyList<int> GetDescriptorTIDs(EventParticipant participant) => m_descriptorTIDs;

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant) && Offers(participant).Any(entry => entry.IsAvailable(participant));

    public override IReadOnlyList<WeightedList.Entry> GenerateEntries(EventParticipant participant) => [.. Offers(participant)];

    public override void Check(ContentReport report)
    {
        if (report.Templates.Find<ItemFactory>(ItemFactory.ROOT_TID) is { } factory
            && !Matches(factory.Indexed(report.Templates), m_descriptorTIDs).Any())
            report.Error(this, nameof(m_descriptorTIDs), "no creator in content/skus has all of these, so this row is never drawn");
    }

    public override string ToString() => $"[{string.Join(", ", m_descriptorTIDs.Select(tid.ToString))}] x{m_minAmount}-{m_maxAmount}";

    private static IEnumerable<ItemCreator> Matches(ItemFactory factory, IReadOnlyList<int> wanted) =>
        factory.AllCreators.Where(creator => creator is IHasDescriptors { DescriptorTIDs: { Count: > 0 } carried }
            && creator.ProductID != "" && wanted.All(descriptor => descriptor == 0 || carried.Contains(descriptor)));

    private IEnumerable<LootEntryMinMaxSKU> Offers(EventParticipant participant) =>
        participant.Session is not { } session ? [] : Matches(session.ItemFactory, GetDescriptorTIDs(participant)).Select(creator =>
            new LootEntryMinMaxSKU { m_sku = creator.ProductID, m_minAmount = m_minAmount, m_maxAmount = m_maxAmount,
                m_storeBonus = m_storeBonus });
}

/// <summary>A row whose descriptors are chosen when the box is opened.</summary>
public sealed class DynamicDescriptorLootEntry : DescriptorLootEntry
{
    public override IReadOnlyList<int> GetDescriptorTIDs(EventParticipant participant) =>
        participant.GetDataByType<DynamicLootEventData>()?.DescriptorTIDs ?? DescriptorTIDs;
}

/// <summary>The chosen descriptors for a <see cref="DynamicDescriptorLootEntry"/>.</summary>
public sealed class DynamicLootEventData(List<int> descriptorTIDs) : EventData
{
    public List<int> DescriptorTIDs { get; set; } = descriptorTIDs;

    public override EventData Clone() => new DynamicLootEventData(DescriptorTIDs);
}
