namespace MORV.Tests;

/// <summary>What a player does otherwise who has understood a boss.</summary>
/// <param name="Boss">The name of its file.</param>
/// <param name="Factor">By how much the worth of a move is multiplied, with the boss as it stands.</param>
public sealed record BossTrick(string Boss, Func<Move, CombatantInstance, float> Factor)
{
    private const float NOW = 4, NOT_NOW = 0.1f;

    private static readonly BossTrick[] sm_tricks =
    [
        // The snow stops one turn before Settle: guard then, and keep the guard for it.
        new("the-paperweight", (move, boss) => !move.Guards ? 1 : Has(boss, "still-air") ? NOW : 1),

        // Press takes whoever has most health: shields and a blunt iron before the hiss.
        new("the-grey-ironer", (move, boss) => IsNext(boss, 1) && (move.Shield > 0 || move.Gives("blunt")) ? NOW : 1),

        // No good effects when the curtain rises.
        new("lady-velveteen", (move, boss) => move.Cheers && boss.ActivatableSkills[1].CooldownRemaining < 2 ? NOT_NOW : 1),

        // Save everything for the chewing.
        new("old-lockjaw", (move, boss) => move.Target != boss || move.IsPlain ? 1 : Has(boss, "chewing") ? NOW : NOT_NOW),

        // Take the Fuse off before it feeds the Blot.
        new("the-great-blot", (move, _) => move.Cleanses && move.Reached.Exists(friend => Has(friend, "fuse")) ? NOW : 1),

        // Use the big skills before its drawer opens, and on itself: it only calls more of the others.
        new("the-index", (move, boss) => (move.Reached.Contains(boss) ? NOW : 1) * (!move.IsPlain && IsNext(boss, 2) ? 2 : 1)),

        // Never stop when it is nearly out: keep the big blows for the last fifth.
        new("the-long-candle", (move, boss) => !move.Reached.Contains(boss) ? 1
            : boss.HealthPercentage < 0.3f ? NOW
            : boss.HealthPercentage < 0.45f && !move.IsPlain ? NOT_NOW
            : 1),

        // Of the five, the queen burns everybody and the bell brings everybody back: those first.
        new("aurelle", (move, _) => move.Target?.Template!.name is "aurelle" or "ossa-deepbell" ? NOW : 1),

        // She never puts away what looks plain, and smooths out every bad effect that is on her.
        new("mother-crease", (move, boss) => move.Curses && move.Reached.Contains(boss) && boss.ActivatableSkills[2].CooldownRemaining < 3
            || move.Cheers && IsNext(boss, 1) ? NOT_NOW : 1),
    ];

    /// <summary>Null for a fight without one of the campaign's bosses.</summary>
    public static BossTrick? For(EncounterCardTemplate card) =>
        card.m_waves[^1]!.m_combatants.OfType<WaveDataCombatant>()
            .Select(slot => Array.Find(sm_tricks, trick => trick.Fits(TestContent.Loader.Require<CombatantTemplate>(slot.m_combatantTID))))
            .LastOrDefault(trick => trick is not null);

    public float Weigh(Move move, float worth) => move.Foes.Find(foe => Fits(foe.Template!)) is { } boss ? worth * Factor(move, boss) : worth;

    private static bool Has(CombatantInstance fighter, string effect) => fighter.HasAugment(TestContent.Id($"augments/{effect}"));

    private static bool IsNext(CombatantInstance boss, int skill) => boss.ActivatableSkills[skill].CanActivate;

    private bool Fits(CombatantTemplate foe) => foe.name == Boss;
}
