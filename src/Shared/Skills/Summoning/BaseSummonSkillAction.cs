namespace MORV.Shared;

/// <summary>Calls enemies into free places of the caster's side. A hero makes the same draws and calls nobody.</summary>
public abstract class BaseSummonSkillAction : SkillAction
{
    private const int PLACES = 5;

    public int m_minSummoned;

    /// <summary>Never reached unless it equals the minimum.</summary>
    public int m_maxSummoned;

    /// <summary>The places to choose from; empty means all that are free.</summary>
    public List<int> m_slots = [];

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
        int count = battle.RNG.Next(m_minSummoned, Math.Min(places.Count, m_maxSummoned));
        int kind = ChooseKind(battle.RNG);
        if (caster?.OriginalTeam != CombatTeamID.Enemy)
            return;

        foreach (int place in places.Take(count))
            battle.WaveManager.SummonEnemyCombatant(kind, place, caster.ProgressState);
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add("param4", m_minSummoned);
        args.Add("param5", m_maxSummoned);
    }

    protected abstract int ChooseKind(RNGContainer rng);

    private static List<int> FreePlaces(CombatInstance battle, CombatTeamID side) =>
        [.. Enumerable.Range(0, PLACES).Where(place => battle.GetCombatantAtPosition(side, place) is null or { IsDead: true })];
}
