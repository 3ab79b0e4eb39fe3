namespace MORV.Shared;

/// <summary>Grants a complete hero, who joins at once. A player who already has the hero gets the shards that unlocking it would have cost.</summary>
public sealed class HeroCreator : ItemCreator
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] public int m_combatantTID;

    public override uint ID => (uint)m_combatantTID;

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(session.Loader.LoadAsset<CombatantTemplate>(m_combatantTID), quantity);

    public override void Grant(GrantContext context, int amount)
    {
        if (context.Session.Combatants.FirstOrDefault(hero => hero.CombatantTID == m_combatantTID && !hero.m_unlocked) is { } locked)
        {
            context.Changes.Unlock(locked, context.Source, joins: true);
            amount--;
        }
        context.Grant(GetShards(context.Session.Loader), amount);
    }

    /// <summary>Returns what a promised hero amounts to now: the hero, or shards if the player already has it.</summary>
    public static IEnumerable<SKUAmount?> Resolve(SKUAmount? promised, GameSession session) =>
        promised?.GetCreator(session) is HeroCreator creator && session.GetOwnedHero(creator.m_combatantTID) is { m_unlocked: true }
            ? creator.GetShards(session.Loader) : [promised];

    private IEnumerable<SKUAmount?> GetShards(AssetLoader loader)
    {
        var template = loader.Require<CombatantTemplate>(m_combatantTID);
        return template.GetUnlockCost(loader)?.ResolveCosts(template.m_associatedCurrency) ?? [];
    }
}
