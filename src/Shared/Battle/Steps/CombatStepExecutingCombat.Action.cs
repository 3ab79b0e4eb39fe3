using static MORV.Shared.CombatActionRecord;

namespace MORV.Shared;

// The middle of a turn, in which a skill and a target are chosen, recorded and used. Extra actions repeat it.
public sealed partial class CombatStepExecutingCombat
{
    private readonly CombatStepPlaySkill m_playSkillStep = new(combat);

    // PERF: every action reuses these three. Clone them if you need them after the action.
    private readonly EventParticipant m_skillParticipant = new();
    private readonly CombatTargetData m_targets = new();
    private readonly SkillDamageRecord m_damageRecord = new();

    private IFighterInput? m_listeningTo;

    /// <summary>Null until a skill has been chosen for the current action.</summary>
    public CombatantSkillInstance? SelectedSkill { get; private set; }

    private bool EnemiesStand => CombatHelpers.IsTeamAlive(Combat, CombatTeamID.Enemy);

    private bool BothSidesStand => EnemiesStand && CombatHelpers.IsTeamAlive(Combat, CombatTeamID.Player);

    /// <summary>Makes the fighter whose skill is being chosen skip its turn. A skill that is already being used isn't interrupted.</summary>
    public void CSRClearSelectedSkill()
    {
        Combat.CSRCommandUsed = true;
        SelectedSkill = null;
        if (TurnStep == CombatTurnStep.SelectSkill)
            Active.CSRPassTurn();
    }

    /// <summary>Called after the console has killed the enemies, so that the battle no longer waits for a target.</summary>
    public void OnCSRWinWave()
    {
        CSRClearSelectedSkill();
        CheckEndState();
    }

    /// <summary>Called after the console has changed cooldowns, so that the display is updated.</summary>
    public void OnCSRSkillsChanged()
    {
        Combat.CSRCommandUsed = true;
        OnTurnStepUpdated?.Invoke(TurnStep);
    }

    public void OnSelectedSkillChanged(SkillInstance skill) => TurnStep = CombatTurnStep.SelectSkillSetup;

    private void BeginAction()
    {
        SelectedSkill = null;
        Active.ClearInputSelections();
        m_damageRecord.Clear();
        m_skillParticipant.Reset(Combat.GameSession, m_targets, m_damageRecord);
    }

    private CombatTurnStep DoCombatTurnStepSelectSkillSetup()
    {
        if (Combat.TutorialHoldUpTurn)
            return CombatTurnStep.SelectSkillSetup;
        if (Active.IsIncapacitated)
            return FinishActing();

        // Don't choose a skill that is never used: it leaves no record, so in a replay the AI would use up random numbers for it.
        if (!Active.IsAlive || !EnemiesStand)
            return CombatTurnStep.SelectSkill;

        Active.ResetInitiativeDrain();
        SelectedSkill = Active.GetSkillToUse();
        if (SelectedSkill is null)
            return CombatTurnStep.AugmentsTurnEndCheckRemove;

        if (Active is { InputHandler: { } input, IsUIControlled: true })
        {
            m_targets.ClearTargets(deselect: true);
            input.StartListeningForInput();
            Combat.IndicateTargetables();
            if (m_listeningTo is null)
                (m_listeningTo = input).OnSelectedSkillChanged += OnSelectedSkillChanged;
        }
        return CombatTurnStep.SelectSkill;
    }

    private CombatTurnStep DoCombatTurnStepSelectSkill()
    {
        CheckEndState();
        if (Combat.EndState == CombatEndState.PlayerQuit && SelectedSkill is not null)
            RecordQuit(QuitType.BeforeSkill);
        if (Combat.EndState != CombatEndState.None || !Active.IsAlive)
            return CombatTurnStep.DeInit;

        if (Active.Waiting && BothSidesStand)
            return CombatTurnStep.SelectSkill;
        StopAsking();

        // The opposite case doesn't end the turn: while the player's next team is still to come, an enemy may finish its action.
        if (!EnemiesStand)
            return CombatTurnStep.AugmentsTurnEndCheckRemove;
        if (SelectedSkill is null)
            return FinishActing();

        if (Active.OriginalTeam == CombatTeamID.Enemy
            && Combat.InitInfo is { EncounterCard: { } card, EnemyTeam: { } enemies }
            && card.IsHighlightedInUI(enemies.GetCardWaveIndex(Waves.EnemyWaveIndex), Active))
            Combat.BossTurnsTaken++;
        m_targets.ClearTargets(deselect: false);
        Active.CheckForactionRecordTargetSelection();
        SelectedSkill.BuildTargetData(m_targets, true, Combat.GameSession);
        if (Active is { Visual: not null, IsUIControlled: true })
        {
            m_targets.Gather(CombatTargetSelectionFlags.PrimaryTargets | CombatTargetSelectionFlags.SecondaryTargets)
                .ForEach(static target => target.SetSelected(true, true));
        }
        Active.DecrementSkillCooldowns();
        return CombatTurnStep.SetupExecuteSkill;
    }

    /// <summary>
    /// Whether quitting can be recorded now. It can't in a turn without an action, for example of a sleeping fighter, because the replay
    /// would end one turn too early, with different wounds. The player then leaves in the next turn.
    /// </summary>
    private bool CanRecordQuit => Combat.ActiveCombatant is null || Combat.CurrentActionCount > m_actionBeforeTurn
        || Combat.ActionRecords is not [.., { Quit: QuitType.None }];

    /// <summary>Records that the player has quit. If there was no action yet, this needs a record of its own, or the replay would go on.</summary>
    private void RecordQuit(QuitType when)
    {
        if (when == QuitType.EndOfTurn && Combat.ActionRecords is [.., var last])
        {
            last.SetQuitState(when);
            return;
        }

        Combat.ActionRecords.Add(new CombatActionRecord(
            Combat.CurrentActionCount, CombatTeamID.All, -1, -1, CombatTeamID.All, -1, AutoPlayType.Off, QuitType.BeforeSkill));
    }

    private void StopAsking()
    {
        if (m_listeningTo is null)
            return;
        m_listeningTo.OnSelectedSkillChanged -= OnSelectedSkillChanged;
        m_listeningTo.StopListeningForInput();
        m_listeningTo = null;
        Combat.ClearTargetables();
    }

    private CombatTurnStep DoCombatTurnStepSetupExecuteSkill()
    {
        if (SelectedSkill is not { } skill)
            return FinishActing();
        LogSelectedSkill(skill);
        skill.ResetCooldown();
        if (Active.Visual is not null)
        {
            Active.UpdateHealthBar(0);
            skill.EmitFloatText(Active);
        }
        m_playSkillStep.Initialize(skill, m_skillParticipant);
        Active.Statistics!.AbilityUsed();
        return CombatTurnStep.ExecuteSkill;
    }

    private void LogSelectedSkill(CombatantSkillInstance skill)
    {
        var choice = WhoChose();
        Combat.CurrentActionCount++;
        Combat.Log?.Invoke($"Executing skill: {skill.Template.name} ({skill.Template.TID})");

        // Even an action without a target needs a record, because a replay finds records by the number of the action.
        var target = m_targets.GetTarget(CombatTargetSelector.PrimaryTargets);
        Combat.ActionRecords.Add(new CombatActionRecord(
            Combat.CurrentActionCount, Active.CurrentTeam, Active.PositionIndex, skill.SkillIndex,
            target?.CurrentTeam ?? CombatTeamID.All, target?.PositionIndex ?? -1, choice, QuitType.None));
    }

    private AutoPlayType WhoChose()
    {
        if (Active.CurrentTeam != CombatTeamID.Player)
            return AutoPlayType.Full;
        if (Combat.IsSimulation)
            return Combat.NextRecord?.AutoPlay ?? AutoPlayType.Full;
        if (!Combat.AutoPlayTurnStart)
            return AutoPlayType.Off;
        return Combat.SkillSelectedByUI ? AutoPlayType.Semi : AutoPlayType.Full;
    }

    private CombatTurnStep DoCombatTurnStepExecuteSkill()
    {
        m_playSkillStep.Update();
        if (!m_playSkillStep.Complete)
            return CombatTurnStep.ExecuteSkill;

        // These targets aren't used, but finding them may use up random numbers, and recorded battles depend on that.
        SelectedSkill?.BuildTargetData(m_targets, true, Combat.GameSession);
        Combat.Log?.Invoke("playing Skill complete");
        if (!Active.IsAlive)
            return CombatTurnStep.DeInit;

        Active.UpdateHealthBarSkills(TurnStep);
        if (Active.DecrementActionsRemaining() < 1)
            return FinishActing();

        BeginAction();
        Active.EnsureSkillSelected();

        // While a skill is in use, the health bar doesn't show its cooldown yet.
        Active.PostHealthBarUpdate();
        Combat.Log?.Invoke($"Extra Action For: {Active.DebugName}");
        return CombatTurnStep.SelectSkillSetup;
    }
}
