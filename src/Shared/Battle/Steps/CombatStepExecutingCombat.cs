namespace MORV.Shared;

/// <summary>
/// The turn loop. It uses no random numbers itself, but the order of its calls decides the order in which others do. If that order changes,
/// replays of recorded battles have different results.
/// </summary>
public sealed partial class CombatStepExecutingCombat(CombatInstance combat) : CombatStep(combat)
{
    private enum CombatExecutingStep { Init, Update, Complete }

    private readonly TurnOrder m_turnOrder = new(combat);
    private readonly CombatStepExecuteAugments m_executeAugmentsStep = new(combat);
    private readonly CombatStepDecrementAugments m_decrementAugmentsStep = new(combat);
    private readonly CombatStepExecuteOnTurnEndAugments m_executeOnTurnEndAugmentsStep = new(combat);
    private CombatExecutingStep m_subStep;

    /// <summary>The index of the last action before this turn.</summary>
    private int m_actionBeforeTurn;

    private float m_turnActiveWait;

    public event Action<CombatTurnStep>? OnTurnStepUpdated;

    public CombatTurnStep TurnStep
    {
        get;
        private set
        {
            if (value == field)
                return;
            field = value;
            OnTurnStepUpdated?.Invoke(value);
        }
    }

    /// <summary>Whether a fighter has the turn and hasn't started its skill yet.</summary>
    public bool IsBeforeTheSkill => TurnStep is > CombatTurnStep.Init and <= CombatTurnStep.SelectSkill;

    private CombatantInstance Active => Combat.ActiveCombatant!;
    private WaveManager Waves => Combat.WaveManager;

    public override void Initialize() => m_subStep = CombatExecutingStep.Init;

    public override void Update()
    {
        switch (m_subStep)
        {
            case CombatExecutingStep.Init:
                DoCombatStepExecutingInit();
                break;
            case CombatExecutingStep.Update:
                DoCombatStepExecutingUpdate();
                break;
            default:
                DoCombatStepExecutingComplete();
                break;
        }
    }

    private void DoCombatStepExecutingInit()
    {
        TurnStep = CombatTurnStep.Init;
        m_subStep = CombatExecutingStep.Update;
        if (Waves.CurrentPlayerWave is not { SpawnedCombatants.Count: > 0 } || !Combat.EnemyTeamHasSpawned)
        {
            Combat.SetEndState(CombatEndState.Defeat);
            MoveToNextStep();
        }
    }

    /// <summary>Runs the turn until a step has to wait or goes back to an earlier one, so that no update is endless even if the battle is.</summary>
    private void DoCombatStepExecutingUpdate()
    {
        while (!Combat.Suspended)
        {
            var before = TurnStep;
            TurnStep = RunTurnStep();
            if (TurnStep <= before)
                return;
        }
    }

    /// <returns>The next step, or the same one to wait.</returns>
    private CombatTurnStep RunTurnStep() => TurnStep switch
    {
        CombatTurnStep.Init => DoCombatTurnStepInit(),
        CombatTurnStep.ShowTurnIndicators => DoCombatTurnStepShowTurnIndicators(),
        CombatTurnStep.WaitForHealthBars => DoCombatTurnWaitForHealthBars(),
        CombatTurnStep.WaitForTurnActiveAnimation => DoCombatTurnWaitForTurnActiveAnimation(),
        CombatTurnStep.AugmentsExecute => DoCombatTurnAugmentsExecute(),
        CombatTurnStep.AugmentsTurnStartCheckRemove => DoCombatTurnStepAugmentsTurnStartCheckRemove(),
        CombatTurnStep.SelectSkillSetup => DoCombatTurnStepSelectSkillSetup(),
        CombatTurnStep.SelectSkill => DoCombatTurnStepSelectSkill(),
        CombatTurnStep.SetupExecuteSkill => DoCombatTurnStepSetupExecuteSkill(),
        CombatTurnStep.ExecuteSkill => DoCombatTurnStepExecuteSkill(),
        CombatTurnStep.AugmentsTurnEndCheckRemove => DoCombatTurnStepAugmentsTurnEndCheckRemove(),
        CombatTurnStep.AugmentsExecuteOnTurnEnd => DoCombatTurnStepAugmentsOnTurnEnd(),
        _ => DoCombatTurnStepDeInit(),
    };

    private CombatTurnStep DoCombatTurnStepInit()
    {
        if (Combat.Paused || Combat.Stage is { IsReady: false } || !Waves.Update())
            return CombatTurnStep.Init;

        Combat.CheckForRoundComplete();
        if (Combat.InitInfo is { CSRCombat: true } setUp)
            Combat.AlwaysThisCombatantsTurn ??= Combat.GetCombatantAtPosition(
                setUp.CSRControlCombatantTeam, setUp.CSRControlCombatantPosition);
        if (Combat.CSRAutoWin)
            Combat.SetEndState(CombatEndState.Victory);

        // The effects that start with a wave can kill a whole side. The battle is then over, or the next update brings that side's next wave.
        Combat.CheckForDeadCombatants();
        if (Waves.AllWavesComplete(CombatTeamID.Enemy) || Waves.AllWavesComplete(CombatTeamID.Player))
            return CombatTurnStep.DeInit;
        if (!BothSidesStand)
            return CombatTurnStep.Init;

        // Once this fighter is dead, the others take turns again. Otherwise the battle would never end.
        var always = Combat.AlwaysThisCombatantsTurn is { IsAlive: true } chosen ? chosen : null;
        if (!m_turnOrder.UpdateInitiative() && always is null)
        {
            if (Combat.EndState == CombatEndState.None)
                Combat.SetEndState(CombatEndState.Defeat);
            return CombatTurnStep.DeInit;
        }

        Combat.SetActiveCombatant(always ?? m_turnOrder.GetNextCombatant());
        Combat.Log?.Invoke($"   ------ Turn {Combat.CurrentTurn + 1} Started ------");
        Combat.AutoPlayTurnStart = Combat.AutoPlay;
        m_executeAugmentsStep.Initialize();
        ClearAugmentNewFlag();
        if (Combat.ActiveCombatant is not { } active)
            return CombatTurnStep.DeInit;

        Combat.Log?.Invoke($"Starting Turn For: {active.DebugName}");
        Combat.BattleLedger?.CombatantTurn(active);
        if (Combat.GameSession.Switches.CSRIgnoreCooldowns)
            active.ClearSkillCooldowns(force: true);
        active.StatsContainer!.SaveStartingShields();
        active.Activate();
        m_targets.Reset(active);
        Combat.ActiveCombatantTargetData = m_targets;
        m_actionBeforeTurn = Combat.CurrentActionCount;
        BeginAction();
        Combat.NotifyTurnStart();
        return CombatTurnStep.ShowTurnIndicators;
    }

    private CombatTurnStep DoCombatTurnStepShowTurnIndicators()
    {
        Active.SetSelected(true, false);
        Active.EnsureSkillSelected();
        return CombatTurnStep.WaitForHealthBars;
    }

    private CombatTurnStep DoCombatTurnWaitForHealthBars()
    {
        if (Combat.AllCombatants.Exists(static fighter => fighter.IsHealthBarAnimating && fighter.IsAlive))
            return CombatTurnStep.WaitForHealthBars;

        Active.ResetInitiative();
        Active.SetActiveCombatant(true);
        Combat.ResetTalentTurnCounters();
        m_turnActiveWait = Combat.Settings.m_turnActiveWaitTime;
        return CombatTurnStep.WaitForTurnActiveAnimation;
    }

    private CombatTurnStep DoCombatTurnWaitForTurnActiveAnimation()
    {
        if (Combat.Stage is { } stage && (m_turnActiveWait -= stage.DeltaTime) > 0)
            return CombatTurnStep.WaitForTurnActiveAnimation;

        Combat.IncrementTurnCount(Active);
        Combat.ActivateTalentTrigger<TurnStartTrigger>(Active);
        Combat.ActivateTalentTrigger<TurnStartCountTrigger>(Active);
        Combat.ActivateRuneTrigger<TurnStartTrigger>(Active);
        Combat.ActivateRuneTrigger<TurnStartCountTrigger>(Active);
        return CombatTurnStep.AugmentsExecute;
    }

    private CombatTurnStep DoCombatTurnAugmentsExecute()
    {
        if (!m_executeAugmentsStep.Complete)
        {
            m_executeAugmentsStep.Update();
            return CombatTurnStep.AugmentsExecute;
        }

        // A fighter who has just been summoned must stand before anybody attacks it.
        if (Combat.Stage is { IsReady: false })
            return CombatTurnStep.AugmentsExecute;
        if (!Active.IsAlive)
            return CombatTurnStep.DeInit;
        m_decrementAugmentsStep.Initialize(AugmentTemplate.EvaluationTime.TurnStart);
        return CombatTurnStep.AugmentsTurnStartCheckRemove;
    }

    private CombatTurnStep DoCombatTurnStepAugmentsTurnStartCheckRemove()
    {
        m_decrementAugmentsStep.Update();
        if (!m_decrementAugmentsStep.Complete)
            return CombatTurnStep.AugmentsTurnStartCheckRemove;
        return Waves.IsCurrentEnemyWaveAlive() ? CombatTurnStep.SelectSkillSetup : CombatTurnStep.AugmentsTurnEndCheckRemove;
    }

    /// <summary>Ends a regular turn. Only this counts down the fighter's augments: if a turn ends otherwise, that step is already complete.</summary>
    private CombatTurnStep FinishActing()
    {
        m_decrementAugmentsStep.Initialize(AugmentTemplate.EvaluationTime.TurnEnd);
        return CombatTurnStep.AugmentsTurnEndCheckRemove;
    }

    private CombatTurnStep DoCombatTurnStepAugmentsTurnEndCheckRemove()
    {
        m_decrementAugmentsStep.Update();
        if (!m_decrementAugmentsStep.Complete)
            return CombatTurnStep.AugmentsTurnEndCheckRemove;
        ClearAugmentNewFlag();
        m_executeOnTurnEndAugmentsStep.Initialize();
        return CombatTurnStep.AugmentsExecuteOnTurnEnd;
    }

    private CombatTurnStep DoCombatTurnStepAugmentsOnTurnEnd()
    {
        if (m_executeOnTurnEndAugmentsStep.Complete)
            return CombatTurnStep.DeInit;
        m_executeOnTurnEndAugmentsStep.Update();
        return CombatTurnStep.AugmentsExecuteOnTurnEnd;
    }

    private CombatTurnStep DoCombatTurnStepDeInit()
    {
        Combat.ActivateRuneTrigger<TurnEndTrigger>(Combat.ActiveCombatant);

        // Otherwise a fighter killed by a rune would stay in the battle until the end of the next skill.
        Combat.CheckForDeadCombatants();
        foreach (var fighter in Combat.AllCombatants)
        {
            fighter.SetActiveCombatant(false);
            fighter.DamagedThisTurn = false;
            fighter.SetSelected(false, fighter != Combat.ActiveCombatant);
        }
        var leavesLater = Combat.EndState == CombatEndState.PlayerQuit && !CanRecordQuit;
        if (Combat.ActiveCombatant is { } active)
        {
            StopAsking();
            active.ClearInputSelections();
            Combat.Log?.Invoke($"Ending turn for: {active.DebugName}");
            active.TurnsTaken++;
            Combat.SetActiveCombatant(null);
            Combat.ActiveCombatantTargetData = null;
        }

        Combat.AugmentParticipants.OnTurnEnded();
        if (Combat.GetReplayedRecord(Combat.CurrentActionCount) is { Quit: CombatActionRecord.QuitType.EndOfTurn })
            Combat.OnPlayerQuitCombat();
        if (leavesLater)
            Combat.SetEndState(CombatEndState.None);
        CheckEndState();
        if (Combat.EndState == CombatEndState.None)
        {
            if (leavesLater)
                Combat.SetEndState(CombatEndState.PlayerQuit);
            return CombatTurnStep.Init;
        }

        if (Combat.EndState == CombatEndState.PlayerQuit)
            RecordQuit(CombatActionRecord.QuitType.EndOfTurn);
        m_subStep = CombatExecutingStep.Complete;
        return CombatTurnStep.DeInit;
    }

    private void CheckEndState()
    {
        if (Combat.EndState == CombatEndState.PlayerQuit)
            return;

        // If the boss takes its last turn, the battle is lost even if the boss dies in it.
        if (Combat.BossTurnsLeft() == 0)
            Combat.SetEndState(CombatEndState.Defeat);
        else if (Waves.AllWavesComplete(CombatTeamID.Enemy))
            Combat.SetEndState(CombatEndState.Victory);
        else if (Waves.AllWavesComplete(CombatTeamID.Player))
            Combat.SetEndState(CombatEndState.Defeat);
    }

    private void DoCombatStepExecutingComplete()
    {
        Combat.BattleLedger?.SendCombatComplete(Combat.EndState, Combat.GetAnalyticsPercDamage());
        MoveToNextStep();
    }

    private void MoveToNextStep()
    {
        Combat.Log?.Invoke($"Combat complete: {Combat.EndState}");
        Combat.End();
        Combat.SetStep(Combat.IsSimulation ? Combat.CleanUpStep : Combat.ShowSummary);
    }

    private void ClearAugmentNewFlag()
    {
        foreach (var fighter in Combat.AllCombatants)
        {
            if (fighter.IsAlive)
                fighter.Augments.ForEach(static augment => augment.ClearNewFlag());
        }
    }
}
