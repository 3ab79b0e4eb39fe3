namespace MORV.Tests;

/// <summary>Runs a battle as on screen, at 60 frames a second, and waits for the test to choose as a player would.</summary>
public sealed class TestStage : IBattleStage
{
    public float DeltaTime => 1 / 60f;
    public bool IsReady => true;

    /// <summary>Waits for a hero's turn, and gives it a skill and, unless null, a target.</summary>
    public static void Choose(CombatInstance battle, int skill, CombatantInstance? target)
    {
        battle.RunUntil(() => battle.ActiveCombatant is { Waiting: true });
        var choices = (Choices)battle.ActiveCombatant!.InputHandler!;
        choices.Pick(battle.ActiveCombatant.ActivatableSkills[skill]);
        battle.Update();
        choices.SelectedTarget = target;
    }

    public IFighterVisual? Enter(CombatantInstance fighter) => null;

    public IFighterInput Ask(CombatantInstance fighter) => new Choices(fighter);

    public void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed) => landed();

    public bool Conclude() => true;

    private sealed class Choices(CombatantInstance fighter) : IFighterInput
    {
        private bool m_listens;

        public event Action<SkillInstance>? OnSelectedSkillChanged;

        public SkillInstance? SelectedSkill { get; private set; }
        public CombatantInstance? SelectedTarget { get; set; }
        public bool WaitingForCombatantSelection => m_listens && SelectedTarget is null;

        public void Pick(SkillInstance skill) => OnSelectedSkillChanged?.Invoke(SelectedSkill = skill);

        public void EnsureSkillSelected() => SelectedSkill ??= fighter.AttackSkill;

        public void StartListeningForInput() => m_listens = true;

        public void StopListeningForInput() => m_listens = false;

        public void CSRPassTurn() => m_listens = false;

        public void ClearInputSelections()
        {
            SelectedSkill = null;
            SelectedTarget = null;
        }
    }
}
