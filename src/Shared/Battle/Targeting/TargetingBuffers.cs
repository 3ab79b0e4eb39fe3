namespace MORV.Shared;

/// <summary>Reusable objects that let a battle select targets without allocating. Safe because selections are never nested.</summary>
internal sealed class TargetingBuffers
{
    private readonly List<CombatantInstance> m_best = new(16);
    private readonly Comparison<CombatantInstance> m_compare;
    private readonly CombatTargetData m_trialTargets = new();
    private readonly EventParticipant m_trial;
    private SelectTargetsBasedOnBestPropertyPolicy m_policy = null!;
    private TargetChoice m_choice;

    public TargetingBuffers(GameSession session)
    {
        m_compare = Compare;
        m_trial = new EventParticipant(session, m_trialTargets);
    }

    public List<CombatantInstance> Candidates { get; } = new(10);

    /// <summary>Returns a participant in which the skill targets the candidate, to test an action's requirements.</summary>
    public EventParticipant GetTrialParticipant(CombatantInstance caster, CombatantInstance candidate)
    {
        m_trialTargets.Reset(caster);
        m_trialTargets.AddPrimary(candidate);
        m_trialTargets.AddSecondary(candidate);
        return m_trial;
    }

    /// <summary>Selects the best candidates. Ties use random numbers, so the order of comparisons must not change, nor the sort itself.</summary>
    public void SelectBestTargets(
        SelectTargetsBasedOnBestPropertyPolicy policy, in TargetChoice choice, List<CombatantInstance> candidates)
    {
        var count = policy.TargetCount;
        if (count <= 0 || count >= candidates.Count)
            return;

        m_policy = policy;
        m_choice = choice;
        m_best.Clear();
        for (var i = 0; i < count; i++)
            m_best.Add(candidates[i]);
        m_best.Sort(m_compare);

        for (var i = count; i < candidates.Count; i++)
        {
            if (Compare(m_best[^1], candidates[i]) <= 0)
                continue;
            m_best[^1] = candidates[i];
            m_best.Sort(m_compare);
        }

        for (var i = candidates.Count - 1; i >= 0; i--)
        {
            if (!m_best.Contains(candidates[i]))
                candidates.RemoveAt(i);
        }
    }

    private int Compare(CombatantInstance left, CombatantInstance right)
    {
        var lefts = m_policy.GetProperty(m_choice, left);
        var rights = m_policy.GetProperty(m_choice, right);
        var leftFirst = lefts == rights
            ? m_choice.Combat.RNG.NextDouble() < 0.5
            : (lefts < rights) == (m_policy.BestRule == TargetingUtils.BestRule.MIN);
        return leftFirst ? -1 : 1;
    }
}
