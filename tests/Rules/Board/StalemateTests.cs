namespace MORV.Tests;

/// <summary>A fight may never end if only a healer and one foe are left, and they are evenly matched.</summary>
public sealed class StalemateTests
{
    private const int MAX_TURNS = 300;

    [Fact]
    public void A_fight_between_the_last_healer_and_the_last_foe_of_every_encounter_ends()
    {
        var hero = TestContent.Library.Get<CombatantTemplate>("heroes/sel-threewater");
        var session = TestPlayer.New().Session;

        var stalled =
            from card in TestContent.Library.All<EncounterCardTemplate>("encounters")
            let runes = card.GetOverrideSettings(session)?.Runes ?? []
            from foe in Foes(card)
            where Enumerable.Range(0, 15).Any(step => Stalls(hero, level: 3 + 4 * step, foe, runes))
            select $"{card.ContentPath} may never end against {foe.name}";

        Assert.Empty(stalled);
    }

    private static IEnumerable<CombatantTemplate> Foes(EncounterCardTemplate card) => card.Waves
        .SelectMany(wave => wave?.Combatants ?? [])
        .Select(slot => TestContent.Library.Find<CombatantTemplate>(slot?.m_combatantTID ?? tid.NULL))
        .OfType<CombatantTemplate>()
        .Distinct();

    private static bool Stalls(CombatantTemplate hero, int level, CombatantTemplate foe, IReadOnlyList<int> runes)
    {
        var duel = new Skirmish(seed: level) { HasSuddenDeath = false };
        duel.Runes.AddRange(runes);
        duel.Add(duel.Heroes, hero, level, rank: 2);
        duel.Add(duel.AddWave(), foe, level: 27, rank: 5);
        var battle = new CombatInstance(duel.Session, duel.SetUp());
        while (!battle.HasCompleted && battle.CurrentTurn < MAX_TURNS)
            battle.Update();
        return !battle.HasCompleted;
    }
}
