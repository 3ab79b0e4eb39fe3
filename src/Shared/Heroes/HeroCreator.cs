namespace MORV.Shared;

/// <summary>
/// The creator of a whole hero, who joins at once. One who has joined already comes as the shards that this would have cost.
/// </summary>
public sealed class HeroCreator : ItemCreator
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] public int m_combatantTID;

    public override uint ID => (uint)m_combatantTID;

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(session.Loader.LoadAsset<CombatantTemplate>(m_combatantTID), quantity);

    public override void Grant(GrantWork work, int amount)
    {
        if (work.Session.Combatants.FirstOrDefault(hero => hero.CombatantTID == m_combatantTID && !hero.m_unlocked) is { } locked)
        {
            work.Changes.Unlock(locked, work.Source, joins: true);
            amount--;
        }
        var template = work.Session.Loader.Require<CombatantTemplate>(m_combatantTID);
        work.Grant(template.GetUnlockCost(work.Session.Loader)?.ResolveCosts(template.m_associatedCurrency), amount);
    }
}
