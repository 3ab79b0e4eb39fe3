namespace MORV.Shared;

/// <summary>Plays the chosen skill of a turn: the dice, the skill's sequence, counter-attacks and reactions to the damage.</summary>
public sealed class CombatStepPlaySkill(CombatInstance combat) : CombatStep(combat)
{
    private enum State { RollDice, Play, Counter, PostDamage, Complete }

    private const int MAX_SIMULATED_CALLS = 10_000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CombatStepPlaySkill));

    private readonly CombatStepRollDice m_rollStep = new(combat);
    private readonly List<CombatantInstance> m_counters = [];
    private readonly List<CombatantInstance> m_damaged = [];
    private readonly CombatTargetData m_answerTargets = new();
    private readonly EventParticipant m_counterParticipant = new();
    private State m_state = State.Complete;
    private CombatantSkillInstance m_skill = null!;
    private SkillDamageRecord m_damageRecord = null!;
    private SkillSequenceStepPlayer? m_player;
    private bool m_hasPlayed;

    public bool Complete => m_state == State.Complete;

    private CombatantInstance Attacker => m_skill.Combatant;

    /// <param name="participant">Contains the session, the targets and an empty damage record.</param>
    public void Initialize(CombatantSkillInstance skill, EventParticipant participant)
    {
        m_skill = skill;
        m_damageRecord = participant.GetDataByType<SkillDamageRecord>()!;
        m_counters.Clear();
        m_rollStep.Initialize(skill, Begin(skill, participant));
        m_state = State.RollDice;
    }

    public override void Update()
    {
        while (!Combat.Suspended && Advance()) { }
    }

    /// <returns>False to wait for the next update.</returns>
    private bool Advance()
    {
        switch (m_state)
        {
            case State.RollDice when m_rollStep.Complete:
                m_state = State.Play;
                return true;

            case State.Play when ContinueSkill():
                FadeOutDice();
                if (m_skill.AllowCounterAttacks)
                    m_damageRecord.BuildCounterCombatantList(m_counters, Attacker, Combat.RNG);
                m_state = State.Counter;
                return true;

            case State.Counter when m_counters.Count > 0:
                return ContinueCounter(m_counters[0]);

            case State.Counter:
                m_state = State.PostDamage;
                return true;

            case State.PostDamage:
                ReactToDamage();
                m_state = State.Complete;
                return true;

            default:
                return false;
        }
    }

    private SkillSequenceStepPlayer Begin(CombatantSkillInstance skill, EventParticipant participant)
    {
        participant.AddData(skill.ProgressionData);
        participant.AddData(skill.ExecutingData);
        m_hasPlayed = false;
        return m_player = CombatHelpers.CreatePlayer(skill, participant);
    }

    /// <returns>True once the skill is over and all resulting deaths have been carried out.</returns>
    private bool ContinueSkill()
    {
        var player = m_player!;
        var callsLeft = Combat.IsSimulation ? MAX_SIMULATED_CALLS : 1;
        for (; callsLeft > 0 && !m_hasPlayed && !Combat.Suspended; callsLeft--)
            m_hasPlayed = player.Execute() != SkillSequenceStep.StepResult.InProgress;

        // If the battle is suspended, wait first. Otherwise deaths would happen at different times on screen and in a replay.
        if (Combat.Suspended || (!m_hasPlayed && !Combat.IsSimulation))
            return false;
        if (!m_hasPlayed)
            sm_log.Error($"The sequence of {player.LogIdentifier} never ends");

        Combat.ActivateTriggers<SkillEndTrigger>(Attacker, player);
        player.Cleanup();
        m_player = null;
        Combat.CheckForDeadCombatants();
        return true;
    }

    /// <summary>Fades out the dice with special faces, which are still there. Those with basic faces have already gone.</summary>
    private void FadeOutDice()
    {
        if (Combat.IsSimulation || m_skill.Dice is null)
            return;
        foreach (var die in m_skill.Dice.Dice)
            die.TriggerFadeOut();
    }

    private bool ContinueCounter(CombatantInstance fighter)
    {
        var strikesBack = m_player is not null || BeginCounter(fighter);
        if (strikesBack && !ContinueSkill())
            return false;

        fighter.CounterTarget = null;
        if (strikesBack)
            fighter.CheckForAugmentDischargeOnCounter();
        m_counters.RemoveAt(0);
        return true;
    }

    private bool BeginCounter(CombatantInstance fighter)
    {
        if (!Attacker.IsAlive || fighter is not { IsAlive: true, IsIncapacitated: false, AttackSkill: { } skill })
            return false;

        fighter.CounterTarget = Attacker;
        m_answerTargets.Reset(fighter);
        skill.BuildTargetData(m_answerTargets, true, Combat.GameSession);
        if (!m_answerTargets.IsTargeted(CombatTargetSelector.PrimaryTargets, Attacker))
            return false;
        m_counterParticipant.Reset(Combat.GameSession, m_answerTargets, m_damageRecord);
        Begin(skill, m_counterParticipant);
        return true;
    }

    /// <summary>Runs the augments' reactions to the damage: first for fighters who are still alive, then also for the dead.</summary>
    private void ReactToDamage()
    {
        m_damageRecord.BuildOnDamageCombatantList(m_damaged);
        RunPostSkillActions(static augment => augment.HasDamageReceivedPostSkillActions());
        m_damageRecord.BuildOnDamageOrDeathCombatantList(m_damaged);
        RunPostSkillActions(static augment => augment.HasOnDamageOrDeathActions());
        Combat.CheckForDeadCombatants();
    }

    private void RunPostSkillActions(Func<AugmentTemplate, bool> answers)
    {
        foreach (var holder in m_damaged)
        {
            using var augments = PooledList<AugmentInstance>.CopyOf(holder.Augments);
            foreach (var augment in augments)
            {
                if (!answers(augment.Template))
                    continue;
                m_answerTargets.Reset(augment.CasterCombatant ?? holder);
                m_answerTargets.AddPrimary(Attacker);
                augment.ExecuteDamageReceviedPostSkillActions(m_answerTargets);
            }
        }
    }
}
