namespace MORV.Tests;

/// <summary>What a player who has understood a boss does differently.</summary>
/// <param name="Boss">The name of the boss's file.</param>
/// <param name="Focus">How much an attack on the boss is worth compared with one on its companions.</param>
/// <param name="Factor">The factor for the value of a move, in the boss's current state.</param>
public sealed record BossTrick(string Boss, float Focus, Func<Move, CombatantInstance, float> Factor)
{
    private const float NOW = 4, NOTHING_ELSE = 20, NOT_NOW = 0.1f;

    /// <summary>The share of its health at which the Long Candle begins to flicker.</summary>
    private const float LAST_LIGHT = 0.2f;

    private static readonly BossTrick[] sm_tricks =
    [
        // Settle follows once the snow has stopped. Guard then, or dare the boss, which leaves it only its plain attack.
        new("the-paperweight", 1, (move, boss) =>
            Has(boss, "still-air") && (move.Guards || (move.Gives("dared") && !boss.IsProvoked)) ? NOW : 1),

        // Press hits the hero with the most health. Before it comes, shield the heroes or make the iron blunt.
        new("the-grey-ironer", 2, (move, boss) => IsNext(boss, 1) && (move.Shield > 0 || move.Gives("blunt")) ? NOW : 1),

        // Don't give good effects just before the curtain rises.
        new("lady-velveteen", 0.25f, (move, boss) => move.Cheers && boss.ActivatableSkills[1].CooldownRemaining < 2 ? NOT_NOW : 1),

        // Save the big skills for when the boss is chewing.
        new("old-lockjaw", 0.25f, (move, boss) => move.Target != boss || move.IsPlain ? 1 : Has(boss, "chewing") ? NOW : NOT_NOW),

        // Remove the Fuse before it feeds the Blot. Spare the Blot's companions, because each of them lights another Fuse when it falls.
        new("the-great-blot", 1.5f, (move, _) => move.Cleanses && move.Reached.Exists(friend => Has(friend, "fuse")) ? NOW : 1),

        // Use the big skills before its drawer opens, and on the boss itself, because it keeps calling new companions.
        new("the-index", 1.5f, (move, boss) => !move.IsPlain && IsNext(boss, 2) ? NOW : 1),

        // Save the big skills for when it flickers, because then it has to go out within a round.
        new("the-long-candle", 0.25f, (move, boss) => !move.Reached.Contains(boss) ? 1
            : Has(boss, "last-flicker") || move.DamageTo(boss) >= boss.CurrentHealth ? NOTHING_ELSE
            : boss.HealthPercentage < 2 * LAST_LIGHT && !move.IsPlain ? NOT_NOW
            : 1),

        // Among the five foes, the queen is the one who burns everybody. Attack her with every skill that can pass the front line.
        new("aurelle", 2, (move, _) => 1),

        // She acts twice while she has companions, so beat those first. She also removes all bad effects from herself, so don't waste any
        // just before that.
        new("mother-crease", 0.25f, (move, boss) =>
            move.Curses && move.Reached.Contains(boss) && boss.ActivatableSkills[2].CooldownRemaining < 2 ? NOT_NOW : 1),
    ];

    /// <summary>Null for a fight without one of the campaign's bosses.</summary>
    public static BossTrick? For(EncounterCardTemplate card) =>
        card.Waves[^1]!.Combatants.OfType<WaveDataCombatant>()
            .Select(slot => Array.Find(sm_tricks, trick => trick.Fits(TestContent.Loader.Require<CombatantTemplate>(slot.m_combatantTID))))
            .LastOrDefault(trick => trick is not null);

    public float Weigh(Move move, float worth)
    {
        if (move.Foes.Find(foe => Fits(foe.Template!)) is not { } boss)
            return worth;

        // A move that the trick recommends is worth something even if common sense gives it no value.
        var factor = Factor(move, boss);
        return (factor > 1 ? worth + Move.AttackOf(move.Hero) : worth) * factor * (move.Reached is [var only] && only == boss ? Focus : 1);
    }

    private static bool Has(CombatantInstance fighter, string effect) => fighter.HasAugment(TestContent.Id($"augments/{effect}"));

    private static bool IsNext(CombatantInstance boss, int skill) => boss.ActivatableSkills[skill].CanActivate;

    private bool Fits(CombatantTemplate foe) => foe.name == Boss;
}
