namespace MORV.Shared;

/// <summary>What the player has chosen for a fighter's current action.</summary>
public interface IFighterInput
{
    SkillInstance? SelectedSkill { get; }
    CombatantInstance? SelectedTarget { get; }
    bool WaitingForCombatantSelection { get; }

    event Action<SkillInstance>? OnSelectedSkillChanged;

    /// <summary>Selects the first usable skill, unless a usable one is already selected.</summary>
    void EnsureSkillSelected();

    void ClearInputSelections();
    void CSRPassTurn();
    void StartListeningForInput();
    void StopListeningForInput();
}
