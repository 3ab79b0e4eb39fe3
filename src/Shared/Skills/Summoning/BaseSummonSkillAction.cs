namespace MORV.Shared;

/// <summary>Summons enemies to free places on the caster's side. For a hero it draws the same random numbers but summons nobody.</summary>
public abstract class BaseSummonSkillAction : SkillAction
{
    public const string MIN_SUMMONED_GDS_NAME = "param4";
    public const string MAX_SUMMONDED_GDS_NAME = "param5";
    public const string SLOTS_GDS_NAME = "param6";

    private const int PLACES = 5;

    [DataSheetField(MIN_SUMMONED_GDS_NAME)] public int m_minSummoned;

    /// <summary>Exclusive, unless it equals the minimum.</summary>
    [DataSheetField(MAX_SUMMONDED_GDS_NAME)] public int m_maxSummoned;

    /// <summary>The places to choose from, or empty for all free ones.</summary>
    [DataSheetField(SLOTS_GDS_NAME)] public List<int> m_slots = [];

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.CurrentTargets == null)
            return;

        var battle = context.Combat;
        var caster = context.Caster;
        var places = m_slots.Count > 0 ? [.. m_slots] : FreePlaces(battle, caster?.OriginalTeam ?? CombatTeamID.Invalid);
        if (places.Count == 0)
            return;

        places.Shuffle(battle.RNG.SystemRNG);
        var count = battle.RNG.Next(m_minSummoned, Math.Min(places.Count, m_maxSummoned));
        var kind = ChooseKind(battle.RNG);
        if (caster?.OriginalTeam != CombatTeamID.Enemy)
            return;

        foreach (var place in places.Take(count))
        {
            if (battle.WaveManager.SummonEnemyCombatant(kind, place, caster.ProgressState) is { } called)
                context.EmitSummonedFloatText(called);
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);

        // Written like the shares of other skills, so 3 fighters give 300.
        args.AddPercent(MIN_SUMMONED_GDS_NAME, m_minSummoned);
        args.AddPercent(MAX_SUMMONDED_GDS_NAME, m_maxSummoned);
    }

    protected abstract int ChooseKind(RNGContainer rng);

    private static List<int> FreePlaces(CombatInstance battle, CombatTeamID side) =>
        [.. Enumerable.Range(0, PLACES).Where(place => battle.GetCombatantAtPosition(side, place) is null or { IsDead: true })];
}
