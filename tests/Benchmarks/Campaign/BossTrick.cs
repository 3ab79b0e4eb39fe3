namespace MORV.Tests;

/// <summary>What a player does otherwise who has understood a boss.</summary>
/// <param name="Boss">The name of its file.</param>
/// <param name="Focus">How much a blow at the boss counts against one at its company.</param>
/// <param name="Factor">By how much the worth of a move is multiplied, with the boss as it stands.</param>
public sealed record BossTrick(string Boss, float Focus, Func<Move, CombatantInstance, float> Factor)
{
    private const float NOW = 4, NOTHING_ELSE = 20, NOT_NOW = 0.1f;

    /// <summary>The share of its health at which the Long Candle begins to flicker.</summary>
    private const float LAST_LIGHT = 0.2f;

    private static readonly BossTrick[] sm_tricks =
    [
        // Settle follows once the snow has stopped: guard then, or dare it, as who is dared can only strike plainly.
        new("the-paperweight", 1, (move, boss) =>
            Has(boss, "still-air") && (move.Guards || (move.Gives("dared") && !boss.IsProvoked)) ? NOW : 1),

        // Press takes whoever has most health: shields and a blunt iron before the hiss.
        new("the-grey-ironer", 2, (move, boss) => IsNext(boss, 1) && (move.Shield > 0 || move.Gives("blunt")) ? NOW : 1),

        // No good effects when the curtain rises.
        new("lady-velveteen", 0.25f, (move, boss) => move.Cheers && boss.ActivatableSkills[1].CooldownRemaining < 2 ? NOT_NOW : 1),

        // Save everything for the chewing.
        new("old-lockjaw", 0.25f, (move, boss) => move.Target != boss || move.IsPlain ? 1 : Has(boss, "chewing") ? NOW : NOT_NOW),

        // Take the Fuse off before it feeds the Blot, and leave its company standing, which lights another when it falls.
        new("the-great-blot", 1.5f, (move, _) => move.Cleanses && move.Reached.Exists(friend => Has(friend, "fuse")) ? NOW : 1),

        // Use the big skills before its drawer opens, and on itself: it only calls more of the others.
        new("the-index", 1.5f, (move, boss) => !move.IsPlain && IsNext(boss, 2) ? NOW : 1),

        // Keep the big skills for when it flickers: then it has to go out within a round.
        new("the-long-candle", 0.25f, (move, boss) => !move.Reached.Contains(boss) ? 1
            : Has(boss, "last-flicker") || move.DamageTo(boss) >= boss.CurrentHealth ? NOTHING_ELSE
            : boss.HealthPercentage < 2 * LAST_LIGHT && !move.IsPlain ? NOT_NOW
            : 1),

        // Of the five, the queen burns everybody: reach for her with all that passes the front line.
        new("aurelle", 2, (move, _) => 1),

        // She acts twice while anybody stands by her, so her company goes first. And she smooths out every bad effect that is on her.
        new("mother-crease", 0.25f, (move, boss) =>
            move.Curses && move.Reached.Contains(boss) && boss.ActivatableSkills[2].CooldownRemaining < 2 ? NOT_NOW : 1),
    ];

    /// <summary>Null for a fight without one of the campaign's bosses.</summary>
    public static BossTrick? For(EncounterCardTemplate card) =>
        card.m_waves[^1]!.m_combatants.OfType<WaveDataCombatant>()
            .Select(slot => Array.Find(sm_tricks, trick => trick.Fits(TestContent.Loader.Require<CombatantTemplate>(slot.m_combatantTID))))
            .LastOrDefault(trick => trick is not null);

    public float Weigh(Move move, float worth)
    {
        if (move.Foes.Find(foe => Fits(foe.Template!)) is not { } boss)
            return worth;

        // What the trick asks for is worth something even where plain sense sees nothing in it.
        var factor = Factor(move, boss);
        return (factor > 1 ? worth + Move.AttackOf(move.Hero) : worth) * factor * (move.Reached is [var only] && only == boss ? Focus : 1);
    }

    private static bool Has(CombatantInstance fighter, string effect) => fighter.HasAugment(TestContent.Id($"augments/{effect}"));

    private static bool IsNext(CombatantInstance boss, int skill) => boss.ActivatableSkills[skill].CanActivate;

    private bool Fits(CombatantTemplate foe) => foe.name == Boss;
}
