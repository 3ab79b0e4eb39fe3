namespace MORV.Tests;

/// <summary>Compares the results of 100,000 summonings from one seed with the odds that the content promises.</summary>
public sealed class SummoningOdds : IBenchmark
{
    private const int LETTERS = 100_000;

    public void Run()
    {
        var session = TestPlayer.New().Session;
        var portal = TestContent.Library.Get<SummoningTemplate>("summoning/letters");
        session.Give(AccountingHelpers.BASICSUMMONING_CURRENCY, LETTERS);
        List<(string Source, string Shards)> gains = [];
        for (var i = 0; i < LETTERS; i++)
        {
            new PlayerChanges(session).Summon(portal, 0, 0);
            gains.AddRange(
                session.SummoningSaveData.SummoningHistory.GetSummoningRecords()[^1].CurrencyModsFromSummoning.Select(
                    mod => (mod.Source, mod.ID)));
        }

        var heroes = TestContent.Library.All<CombatantTemplate>("heroes").ToList();
        var drawn = gains.Where(gain => gain.Source == AccountingHelpers.SUMMONING_REWARD).CountBy(gain => gain.Shards).ToDictionary();
        var rows = TestContent.Library.Get<LootBoxBase>("summoning/answers/answer").LootEntries[0].Table.Cast<DescriptorLootEntry>()
            .ToList();
        double chiSquare = 0;
        foreach (var row in rows)
        {
            var rarity = TestContent.Loader.Require<DescriptorTemplate>(
                session.GameSettings.GetRarityDescriptor(row.DescriptorTIDs));
            int[] counts = [.. heroes.Where(hero => hero.DescriptorTIDs.Contains(rarity.TID))
                .Select(hero => drawn.GetValueOrDefault(hero.m_associatedCurrency))];
            double chance = row.Weight / rows.Sum(other => other.Weight), expected = chance * LETTERS;
            var deviations = (counts.Sum() - expected) / Math.Sqrt(expected * (1 - chance));
            Figures.Print($"summon-{rarity.name}", 100.0 * counts.Sum() / LETTERS,
                $"% (authored {chance * 100:0}; {deviations:+0.0;-0.0} standard errors)");
            chiSquare += counts.Sum(count => Math.Pow(count - expected / counts.Length, 2) / (expected / counts.Length));
        }
        Figures.Print("summon-heroes-chi-square", chiSquare, $"({heroes.Count - 1} degrees of freedom)");

        var pity = gains.Count(gain => gain.Source == AccountingHelpers.SUMMONING_PITY_REWARD && gain.Shards != Roster.GOLD);
        Figures.Print("summon-pity-rewards", pity, $"(authored {LETTERS / portal.m_pityMeterMaxValue})");
    }
}
