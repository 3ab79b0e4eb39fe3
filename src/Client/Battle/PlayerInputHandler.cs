namespace MORV.Client;

/// <summary>
/// The player's choices for a fighter's current turn. The basic attack is selected at first, so that one click is enough to strike.
/// </summary>
public sealed class PlayerInputHandler(CombatantInstance combatant) : IFighterInput
{
    static PlayerInputHandler() => AppStatics.OnReset(() => OnTargetSelected = null);

    /// <summary>Raised when the player has selected a target, for any fighter.</summary>
    public static event Action<SkillInstance?, CombatantInstance>? OnTargetSelected;

    public event Action<SkillInstance>? OnSelectedSkillChanged;

    public CombatantInstance Combatant { get; } = combatant;
    public SkillInstance? SelectedSkill { get; private set; }
    public CombatantInstance? SelectedTarget { get; private set; }
    public bool WaitingForCombatantSelection { get; private set; }

    /// <summary>Whether it's this fighter's turn, and the player may decide what to do.</summary>
    public bool IsChoosing =>
        Combatant is { IsUIControlled: true, Combat: { ExecutingCombatStep.IsBeforeTheSkill: true } battle }
            && battle.ActiveCombatant == Combatant;

    /// <summary>Whether the selected skill hits everybody in reach, or random targets among them, no matter who is clicked.</summary>
    public bool IgnoresClickedTarget => SelectedSkill?.Template.GetPrimaryTargetRule(Combatant.GameSession) is
        { m_targetSelectionPolicy: null or SelectRandomTargetPolicy { m_bypassPlayerSelection: true } };

    /// <summary>Returns whether the skill is learned, isn't on cooldown, and no effect prevents it.</summary>
    public bool CanSelectSkill(CombatantSkillInstance skill) => skill.CanBeChosen;

    public void EnsureSkillSelected()
    {
        if (Combatant.IsUIControlled && (SelectedSkill is not CombatantSkillInstance chosen || !CanSelectSkill(chosen)))
            SelectedSkill = Combatant.ActivatableSkills.Find(CanSelectSkill);
    }

    public bool SelectSkill(CombatantSkillInstance skill)
    {
        if (!IsChoosing || !CanSelectSkill(skill))
            return false;
        if (skill != SelectedSkill)
        {
            SelectedSkill = skill;
            SelectedTarget = null;
            OnSelectedSkillChanged?.Invoke(skill);
        }
        return true;
    }

    public bool CanSelectTarget(CombatantInstance target) =>
        Combatant.Waiting
        && Combatant.TargetableCombatants.Contains(target)
        && (Combatant.Combat!.TargetableIndicatorsForcedFor is not { Count: > 0 } forced || forced.Contains(target.CombatantTID));

    public bool SelectTarget(CombatantInstance target)
    {
        if (!CanSelectTarget(target))
            return false;
        SelectedTarget = target;
        WaitingForCombatantSelection = false;
        OnTargetSelected?.Invoke(SelectedSkill, target);
        return true;
    }

    public void StartListeningForInput() => WaitingForCombatantSelection = SelectedTarget is null;

    public void StopListeningForInput() => WaitingForCombatantSelection = false;

    public void CSRPassTurn() => StopListeningForInput();

    public void ClearInputSelections()
    {
        SelectedSkill = null;
        SelectedTarget = null;
        WaitingForCombatantSelection = false;
    }
}
