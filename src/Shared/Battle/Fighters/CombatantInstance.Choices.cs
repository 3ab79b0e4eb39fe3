namespace MORV.Shared;

// How it comes to a skill and a target: by the player's hand, by the computer's rules, or from the record of a battle.
public sealed partial class CombatantInstance
{
    private readonly List<CombatantInstance> m_targetables = [];
    private CombatTargetData? m_trialTargets;

    /// <summary>Null in a simulation.</summary>
    public IFighterInput? InputHandler { get; private set; }

    /// <summary>A replayed record stands in for the player.</summary>
    public bool SimulateUIControl { get; private set; }

    /// <summary>The player's target, from the choice until the skill's primary rule has had it.</summary>
    public CombatantInstance? UISelectedTarget { get; private set; }

    /// <summary>Whom its counter-attack must hit.</summary>
    public CombatantInstance? CounterTarget { get; set; }

    public CombatantSkillInstance? AttackSkill => ActivatableSkills.Count > 0 ? ActivatableSkills[0] : null;

    /// <summary>Whom the skill that the player has chosen may aim at. The next read reuses the list.</summary>
    public IReadOnlyList<CombatantInstance> TargetableCombatants
    {
        get
        {
            m_targetables.Clear();
            if (Combat is not null)
                InputHandler?.SelectedSkill?.BuildTargetableList(Combat, ResetTrialTargets(), m_targetables);
            return m_targetables;
        }
    }

    public bool IsUIControlled
    {
        get
        {
            if (Combat is null)
                return false;

            // Between turns a replay can't know how the next one was played, so only the side counts.
            var isThePlayers = CurrentTeam == CombatTeamID.Player || GameSession.Switches.CSRControlAllUnits;
            if (Combat.ActiveCombatant is not { } active)
                return isThePlayers;
            if (Combat.IsSimulation && !active.SimulateUIControl)
                return false;
            return isThePlayers && !Combat.AutoPlayTurnStart && !active.IsProvoked;
        }
    }

    /// <summary>The player has still to point at a target.</summary>
    public bool Waiting => InputHandler is { WaitingForCombatantSelection: true } && IsUIControlled;

    public void EnsureSkillSelected() => InputHandler?.EnsureSkillSelected();

    public void StartListeningForInput() => InputHandler?.StartListeningForInput();

    public void StopListeningForInput() => InputHandler?.StopListeningForInput();

    public void CSRPassTurn() => InputHandler?.CSRPassTurn();

    public void ClearInputSelections()
    {
        InputHandler?.ClearInputSelections();
        UISelectedTarget = null;
        SimulateUIControl = false;
    }

    public CombatantSkillInstance? GetSkillToUse()
    {
        var combat = Combat!;
        var record = combat.NextRecord;
        combat.SkillSelectedByUI = false;
        if (record is { Quit: CombatActionRecord.QuitType.BeforeSkill })
            combat.OnPlayerQuitCombat();

        // The skill of a battle that is being left is never played. It must not cost a draw that the replay doesn't make.
        if (combat.EndState == CombatEndState.PlayerQuit)
            return AttackSkill;

        if (IsUIControlled)
        {
            EnsureSkillSelected();
            combat.SkillSelectedByUI = InputHandler?.SelectedSkill is CombatantSkillInstance;
            return InputHandler?.SelectedSkill as CombatantSkillInstance ?? SelectSkill();
        }
        if (IsProvoked)
        {
            Visual?.FloatText(Settings.m_provokedText);
            return AttackSkill;
        }
        if (record is { AutoPlay: not CombatActionRecord.AutoPlayType.Full } && GetRecordedSkill(record) is { } recorded)
            return recorded;
        if (record is not null)
            combat.Log?.Invoke("Autoselecting skill");
        return IsDisabled || ActivatableSkills.Count < 2 ? AttackSkill : SelectSkill();
    }

    /// <summary>Takes over the target that the player pointed at, now or in the battle that is replayed.</summary>
    public void CheckForactionRecordTargetSelection()
    {
        if (IsUIControlled)
        {
            UISelectedTarget = InputHandler?.SelectedTarget;
        }
        else if (Combat!.NextRecord is { AutoPlay: CombatActionRecord.AutoPlayType.Off } record && IsNamedBy(record))
        {
            UISelectedTarget = Combat.GetRecordedTarget(record);
            SimulateUIControl = true;
        }
    }

    /// <summary>Narrows the candidates to the player's target, if that is one of them: a record may name anybody.</summary>
    public bool SelectTarget(List<CombatantInstance> candidates)
    {
        if (UISelectedTarget is not { } chosen || candidates.Count == 0 || !IsUIControlled)
            return false;

        UISelectedTarget = null;
        if (!candidates.Contains(chosen))
            return false;
        candidates.Clear();
        candidates.Add(chosen);
        return true;
    }

    /// <summary>A record keeps only the first primary target, so the player's choice must not reach any other rule.</summary>
    internal void ForgetChosenTarget() => UISelectedTarget = null;

    public void DecrementSkillCooldowns()
    {
        if (BlockCooldowns)
            return;
        foreach (var skill in ActivatableSkills)
            skill.DecrementCooldown();
    }

    public void ClearSkillCooldowns(bool force)
    {
        for (var i = 0; i < ActivatableSkills.Count; i++)
            ClearSkillCooldowns(i, force);
    }

    public void ClearSkillCooldowns(int skillIndex, bool force)
    {
        if ((force || !BlockCooldowns) && skillIndex < ActivatableSkills.Count)
            ActivatableSkills[skillIndex].ClearCooldown();
    }

    public void ClearRandomSkillCooldown()
    {
        if (!BlockCooldowns)
            DrawSkill()?.ClearCooldown();
    }

    public void ResetSkillCooldowns()
    {
        foreach (var skill in ActivatableSkills)
            skill.ResetCooldown();
    }

    public void ResetRandomSkillCooldown() => DrawSkill()?.ResetCooldown();

    /// <summary>Never the last of several: recorded battles depend on the bounds of this draw.</summary>
    private CombatantSkillInstance? DrawSkill() =>
        Combat is null || ActivatableSkills.Count == 0 ? null : ActivatableSkills[Combat.RNG.Next(0, ActivatableSkills.Count - 1)];

    /// <summary>The computer's choice: the usable skill of the highest priority, a coin between equals.</summary>
    private CombatantSkillInstance? SelectSkill()
    {
        CombatantSkillInstance? best = null;
        float highest = 0;
        foreach (var skill in ActivatableSkills)
        {
            if (skill.IsLocked || !skill.CanActivate)
                continue;
            var targets = ResetTrialTargets();
            skill.BuildTargetData(targets, true, GameSession);
            if (!skill.AllowSelection(targets))
                continue;

            var priority = skill.GetSelectionPriority(GameSession, targets);
            if (best is null || priority > highest || (priority == highest && Combat!.RNG.NextDouble() >= 0.5))
                (best, highest) = (skill, priority);
        }
        return best ?? AttackSkill;
    }

    /// <summary>Null if the record is another's, or names a skill that no player could have chosen.</summary>
    private CombatantSkillInstance? GetRecordedSkill(CombatActionRecord record)
    {
        if (!IsNamedBy(record) || ActivatableSkills.ElementAtOrDefault(record.SkillIndex) is not { CanBeChosen: true } skill)
            return null;
        Combat!.Log?.Invoke($"Action Record sets UI skill to {skill.Template.TID}");
        return skill;
    }

    /// <summary>No record speaks for an enemy: who writes it could choose the enemies' skills too.</summary>
    private bool IsNamedBy(CombatActionRecord record)
    {
        if (record.TeamID == CurrentTeam && record.PositionIndex == PositionIndex)
            return CurrentTeam == CombatTeamID.Player;
        Combat!.Log?.Invoke(
            $"Provided action record did not match current combat. Expected {record.TeamID}_{record.PositionIndex}, "
            + $"got {CurrentTeam}_{PositionIndex}");
        return false;
    }

    private CombatTargetData ResetTrialTargets()
    {
        (m_trialTargets ??= new CombatTargetData()).Reset(this);
        return m_trialTargets;
    }
}
