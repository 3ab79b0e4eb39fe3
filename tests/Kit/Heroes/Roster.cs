namespace MORV.Tests;

/// <summary>Shortcuts to a player's heroes.</summary>
public static class Roster
{
    public const string GOLD = AccountingHelpers.GOLD_CURRENCY;
    public const string GEMS = AccountingHelpers.GEMS_CURRENCY;
    public const string SOURCE = AccountingHelpers.CSR_AWARD_SKU;

    /// <param name="slug">The name of its file in <c>content/heroes</c>.</param>
    public static CombatantSaveData Hero(this GameSession session, string slug) =>
        session.GetCombatantSaveDataByTID(TestContent.Id($"heroes/{slug}"))!;

    public static int BalanceOf(this GameSession session, string sku) => session.GetCurrencySaveData(sku)?.Balance ?? 0;

    public static void Give(this PlayerChanges changes, string sku, int amount = 1) =>
        changes.Grant([new SKUAmount(sku, amount)], SOURCE);

    public static void Give(this GameSession session, string sku, int amount = 1) => new PlayerChanges(session).Give(sku, amount);

    /// <summary>Gives the player the heroes of the first evening, and fills the free places of the board team with them.</summary>
    public static void CompleteTeam(this PlayerChanges changes)
    {
        List<string> team = [.. changes.Session.BoardTeam];
        foreach (var (sku, hero) in (ReadOnlySpan<(string, string)>)[
            ("ZL-MORV2-HERO-YSK", "ysk-of-the-long-grass"), ("ZL-MORV2-HERO-BRISTLECOMB", "sir-bristlecomb")])
        {
            changes.Give(sku);
            if (team.FindLastIndex(InventoryHelpers.IsBadInventoryID) is >= 0 and var place)
                team[place] = changes.Session.Hero(hero).InventoryID;
        }
        changes.Apply(new TeamsModifications { NewBoardTeam = team });
    }

    /// <summary>Creates a fight with one wave. On both sides, three fighters are in front and the others behind them.</summary>
    /// <param name="level">The level at which heroes without any gear would match the wave.</param>
    public static EncounterCardTemplate Encounter(int level, int rank, IEnumerable<int> enemyTIDs)
    {
        List<ProtectionRule> lines = [.. Enumerable.Range(3, 2)
            .Select(back => new ProtectionRule { m_positionIndex = back, m_protectingPositions = [0, 1, 2] })];
        var wave = new WaveData
        {
            m_combatants = [.. enemyTIDs.Select(enemy => new WaveDataCombatant { m_combatantTID = enemy })],
            m_progression = new ConstantProgressionDataProvider { m_progression = FoeStrength.ForBareHeroes(level, rank) },
        };
        return new() { m_waves = [wave], m_playerProtectionRules = lines, m_enemyProtectionRules = lines };
    }
}
