namespace MORV.Client;

/// <summary>
/// What the player has chosen for one fighter's present action. The attack is chosen to begin with, so one click strikes.
/// </summary>
public sealed class PlayerInputHandler(CombatantInstance combatant) : IFighterInput
{
    public event Action<SkillInstance>? OnSelectedSkillChanged;

    public CombatantInstance Combatant { get; } = combatant;
    public SkillInstance? SelectedSkill { get; private set; }
    public CombatantInstance? SelectedTarget { get; private set; }
    public bool WaitingForCombatantSelection { get; private set; }

    /// <summary>It is this fighter's turn, and the player's to decide.</summary>
    public bool IsChoosing =>
        Combatant is { IsUIControlled: true, Combat: { ExecutingCombatStep.IsBeforeTheSkill: true } battle }
            && battle.ActiveCombatant == Combatant;

    public void EnsureSkillSelected()
    {
        if (Combatant.IsUIControlled && SelectedSkill is not CombatantSkillInstance { CanBeChosen: true })
            SelectedSkill = Combatant.ActivatableSkills.Find(static skill => skill.CanBeChosen);
    }

    public bool SelectSkill(CombatantSkillInstance skill)
    {
        if (!IsChoosing || !skill.CanBeChosen)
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
        if (SelectedSkill!.Template.OverrideTargetSound is { GroupName: not "" } sound)
            sound.Play();
        else
            AudioManager.PlaySound("select");
        return true;
    }

    public void StartListeningForInput() => WaitingForCombatantSelection = SelectedTarget is null;

    public void StopListeningForInput() => WaitingForCombatantSelection = false;

    public void CSRPassTurn() => StopListeningForInput();

    public void ClearInputSelections() => (SelectedSkill, SelectedTarget, WaitingForCombatantSelection) = (null, null, false);
}
