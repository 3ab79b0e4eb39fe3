namespace MORV.Shared;

/// <summary>The stash of a board: its possible contents, and how fast it fills.</summary>
public sealed class StashInfo : AutoPropertyBase
{
    public RollOutcomeTable m_outcomeTable = new();

    /// <summary>The loot boxes that provide the outcomes, in turn.</summary>
    [TemplateIDField(typeof(LootBoxBase))] public List<int> m_lootBoxTIDs = [];

    /// <summary>The stash XP for each completed move.</summary>
    public int m_landingXP = 6;

    /// <inheritdoc cref="RollOutcomeTable.RollOutcomes(RollOutcomeTable, IEnumerable{int}, GameSession, ref int)"/>
    public List<SKUAmount?>? RollStashRewardOutcomes(GameSession session, ref int seed) =>
        RollOutcomeTable.RollOutcomes(m_outcomeTable, m_lootBoxTIDs, session, ref seed);
}
