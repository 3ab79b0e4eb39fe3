namespace MORV.Shared;

// How a fighter's skill and target are chosen: by the player, by the AI, or from the record of a battle.
public sealed partial class CombatantInstance
{
    private readonly List<CombatantInstance> m_targetables = [];
    private CombatTargetData? m_trialTargets;

    /// <summary>Null in a simulation.</summary>
    public IFighterInput? InputHandler { get; private set; }

    /// <summary>Whether a replayed record takes the place of the player's input.</summary>
    public bool SimulateUIControl { get; private set; }

    /// <summary>The target that the player has chosen. It is cleared once the skill's primary rule has used it.</summary>
    public CombatantInstance? UISelectedTarget { get; private set; }

    /// <summary>The fighter whom a counter-attack must hit.</summary>
    public CombatantInstance? CounterTarget { get; set; }

    public CombatantSkillInstance? AttackSkill => ActivatableSkills.Count > 0 ? ActivatableSkills[0] : null;

    /// <summary>The possible targets of the skill that the player has chosen. The list is reused by the next call.</summary>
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

            // Between turns only the side counts, because a replay can't know how the next turn was played.
            var isThePlayers = CurrentTeam == CombatTeamID.Player || GameSession.Switches.CSRControlAllUnits;
            if (Combat.ActiveCombatant is not { } active)
                return isThePlayers;
            if (Combat.IsSimulation && !active.SimulateUIControl)
                return false;
            return isThePlayers && !Combat.AutoPlayTurnStart && !active.IsProvoked;
        }
    }

    /// <summary>Whether the player still has to choose a target.</summary>
    public bool Waiting => InputHandler is { WaitingForCombatantSelection: true } && IsUIControlled;

    public void EnsureSkillSelected() => InputHandler?.EnsureSkillSelected();

    [PublicAPI]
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

        // If the player has quit, the skill is never played. Choosing one could use up a random number that the replay doesn't use.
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

    /// <summary>Takes the target that the player has chosen, now or in the battle that is being replayed.</summary>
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

    /// <summary>Reduces the candidates to the player's target, if it is among them. It may not be, because records can name any fighter.</summary>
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

    /// <summary>Clears the player's target, so that it affects no other rule: a record stores only the first primary target.</summary>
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

    /// <summary>Picks a random skill, but never the last of several. That can't be changed, because recorded battles depend on it.</summary>
    private CombatantSkillInstance? DrawSkill() =>
        Combat is null || ActivatableSkills.Count == 0 ? null : ActivatableSkills[Combat.RNG.Next(0, ActivatableSkills.Count - 1)];

    /// <summary>Returns the AI's choice: the usable skill with the highest priority. Ties are decided at random.</summary>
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
            {
                best = skill;
                highest = priority;
            }
        }
        return best ?? AttackSkill;
    }

    /// <summary>Returns null if the record belongs to another fighter, or names a skill that the player couldn't have chosen.</summary>
    private CombatantSkillInstance? GetRecordedSkill(CombatActionRecord record)
    {
        if (!IsNamedBy(record) || ActivatableSkills.ElementAtOrDefault(record.SkillIndex) is not { CanBeChosen: true } skill)
            return null;
        Combat!.Log?.Invoke($"Action Record sets UI skill to {skill.Template.TID}");
        return skill;
    }

    /// <summary>Whether a record belongs to this fighter. Never true for enemies, otherwise a forged record could choose their skills.</summary>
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
