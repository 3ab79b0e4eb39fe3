namespace MORV.Shared;

/// <summary>What the player has chosen for a fighter's present action.</summary>
public interface IFighterInput
{
    SkillInstance? SelectedSkill { get; }
    CombatantInstance? SelectedTarget { get; }
    bool WaitingForCombatantSelection { get; }

    event Action<SkillInstance>? OnSelectedSkillChanged;

    /// <summary>Chooses the first skill that can be used, unless one that can is chosen.</summary>
    void EnsureSkillSelected();

    void ClearInputSelections();
    void CSRPassTurn();
    void StartListeningForInput();
    void StopListeningForInput();
}
