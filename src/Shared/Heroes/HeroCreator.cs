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

    public override void Grant(GrantContext work, int amount)
    {
        if (work.Session.Combatants.FirstOrDefault(hero => hero.CombatantTID == m_combatantTID && !hero.m_unlocked) is { } locked)
        {
            work.Changes.Unlock(locked, work.Source, joins: true);
            TakeFreePlace(work, locked);
            amount--;
        }
        work.Grant(GetShards(work.Session.Loader), amount);
    }

    /// <summary>What a promise of one hero comes to now: the hero, or shards of one who has joined already.</summary>
    public static IEnumerable<SKUAmount?> Resolve(SKUAmount? promised, GameSession session) =>
        promised?.GetCreator(session) is HeroCreator creator && session.GetOwnedHero(creator.m_combatantTID) is { m_unlocked: true }
            ? creator.GetShards(session.Loader) : [promised];

    private IEnumerable<SKUAmount?> GetShards(AssetLoader loader)
    {
        var template = loader.Require<CombatantTemplate>(m_combatantTID);
        return template.GetUnlockCost(loader)?.ResolveCosts(template.m_associatedCurrency) ?? [];
    }

    /// <summary>Who joins in the middle of a story comes along to the next fight, if the board team has room.</summary>
    private static void TakeFreePlace(GrantContext work, CombatantSaveData hero)
    {
        List<string> team = [.. work.Session.BoardTeam];
        var place = hero.GetTemplate(work.Session.Loader)?.GetCombatClass(work.Session) is { m_standsInFront: true }
            ? team.FindIndex(InventoryHelpers.IsBadInventoryID)
            : team.FindLastIndex(InventoryHelpers.IsBadInventoryID);
        if (place < 0)
            return;
        team[place] = hero.InventoryID;
        work.Changes.Apply(new TeamsModifications { NewBoardTeam = team });
    }
}
