namespace MORV.Shared;

/// <summary>An entry of a loot table that offers a random mercenary with certain descriptors. All of them are equally likely.</summary>
public sealed class MercenaryLootEntry : LootEntry
{
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    public static IEnumerable<MercenaryCreator> MercenaryCreators(GameSession session) =>
        session.ItemFactory.AllCreators.OfType<MercenaryCreator>();

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant) && GenerateEntries(participant).Any(entry => entry.IsAvailable(participant));

    public override IReadOnlyList<WeightedList.Entry> GenerateEntries(EventParticipant participant)
    {
        if (participant.Session is not { } session)
            return [];
        return
        [
            .. MercenaryCreators(session)
                .Where(creator => Fits(creator.GetTemplate(session.Loader)))
                .Select(creator => new LootEntrySKU { m_sku = creator.ProductID, m_weight = 1 }),
        ];
    }

    public override string ToString() => $"a mercenary [{string.Join(", ", m_descriptorTIDs.Select(tid.ToString))}]";

    private bool Fits(CombatantTemplate? hero) => hero is not null && m_descriptorTIDs.All(hero.DescriptorTIDs.Contains);
}
