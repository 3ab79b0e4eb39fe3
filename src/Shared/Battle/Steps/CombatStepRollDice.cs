namespace MORV.Shared;

/// <summary>Rolls a skill's dice, passes their faces to the skill's player, and waits until they have come to rest.</summary>
public sealed class CombatStepRollDice(CombatInstance combat) : CombatStep(combat)
{
    private readonly List<int> m_handledFaces = [];
    private readonly List<CombatantInstance> m_diceTargets = [];
    private readonly BasicFaceRollEventData m_basicFaces = new();

    /// <summary>PERF: simulations reuse this for every roll. On screen that's impossible, because dice stay visible after their skill.</summary>
    private readonly DieRollOutcomeSet? m_unseenRoll = combat.IsSimulation ? new() : null;

    private Action? m_landed;

    public bool Complete { get; private set; }

    public void Initialize(CombatantSkillInstance skill, SkillSequenceStepPlayer player)
    {
        Complete = true;
        if (skill.Dice is not { } dice)
            return;

        var side = skill.Combatant.CurrentTeam;
        var outcomes = dice.Roll(Combat.RNG, null, side == CombatTeamID.Player ? Combat.TakeForcedRolls() : null, m_unseenRoll);
        player.SetRollOutcomes(outcomes);
        Combat.ActivateTriggers<DiceRolledTrigger>(Combat.ActiveCombatant, player);
        ProcessDieFaceSkillActions(outcomes, skill, player);

        Complete = Combat.IsSimulation;
        Combat.Stage?.ShowRoll(outcomes, side, m_landed ??= () => Complete = true);
    }

    /// <summary>Handles each face once, however many dice show it. Basic faces are added up, special ones queue their actions.</summary>
    public void ProcessDieFaceSkillActions(DieRollOutcomeSet outcomes, CombatantSkillInstance skill, SkillSequenceStepPlayer player)
    {
        var session = Combat.GameSession;
        m_handledFaces.Clear();
        m_basicFaces.RollTotals.Clear();
        for (var i = 0; i < outcomes.NumOutcomes; i++)
        {
            var outcome = outcomes.Outcomes[i];
            var face = outcome.FaceTypeTID;
            if (m_handledFaces.Contains(face) || outcome.DieType is not { } dieType)
                continue;
            m_handledFaces.Add(face);

            dieType.GatherDiceTargets(Combat, m_diceTargets, player.TargetData!, skill.Template);
            player.TargetData!.SetTargets(m_diceTargets, CombatTargetSelector.DiceTargets);
            if (dieType.IsBasicFace(face))
                m_basicFaces.InitRollTotal(dieType.TID, outcomes);
            else if (DieFaceDescriptor.GetSkillActions(session, face) is { Count: > 0 } actions)
                player.AddSkillActions(actions, face);
        }
        if (m_basicFaces.RollTotals.Count > 0)
            player.Participant.AddData(m_basicFaces);
    }
}
