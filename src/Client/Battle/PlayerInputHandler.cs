namespace MORV.Client;

/// <summary>
/// What the player has chosen for one fighter's present action. The attack is chosen to begin with, so one click strikes.
/// </summary>
public sealed class PlayerInputHandler(CombatantInstance combatant) : IFighterInput
{
    static PlayerInputHandler() => AppStatics.OnReset(() => OnTargetSelected = null);

    /// <summary>The player has aimed a skill, whoever's turn it is.</summary>
    public static event Action<SkillInstance?, CombatantInstance>? OnTargetSelected;

    public event Action<SkillInstance>? OnSelectedSkillChanged;

    public CombatantInstance Combatant { get; } = combatant;
    public SkillInstance? SelectedSkill { get; private set; }
    public CombatantInstance? SelectedTarget { get; private set; }
    public bool WaitingForCombatantSelection { get; private set; }

    /// <summary>It is this fighter's turn, and the player's to decide.</summary>
    public bool IsChoosing =>
        Combatant is { IsUIControlled: true, Combat: { ExecutingCombatStep.IsBeforeTheSkill: true } battle }
            && battle.ActiveCombatant == Combatant;

    /// <summary>Whoever is clicked, the chosen skill takes everybody whom it can reach, or leaves to chance whom of them.</summary>
    public bool IgnoresClickedTarget => SelectedSkill?.Template.GetPrimaryTargetRule(Combatant.GameSession) is
        { m_targetSelectionPolicy: null or SelectRandomTargetPolicy { m_bypassPlayerSelection: true } };

    /// <summary>It has rested, it is learned, and no effect forbids it.</summary>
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
            (SelectedSkill, SelectedTarget) = (skill, null);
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
        (SelectedTarget, WaitingForCombatantSelection) = (target, false);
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
