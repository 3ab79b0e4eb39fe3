namespace MORV.Tests;

/// <summary>Plays a battle in small frames of random length, and chooses any skill and any target that a player could choose.</summary>
public sealed class RandomPlayer(int seed, float longestFrame = 0.1f) : IBattleStage
{
    private readonly Random m_random = new(seed);

    public float DeltaTime { get; private set; }
    public bool IsReady => true;

    /// <summary>One frame in twenty is paused.</summary>
    public void NextFrame() => DeltaTime = m_random.Next(20) == 0 ? 0 : longestFrame * (0.1f + 0.9f * m_random.NextSingle());

    public IFighterVisual? Enter(CombatantInstance fighter) => null;

    public IFighterInput Ask(CombatantInstance fighter) => new Hand(fighter, m_random);

    public void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed) => landed();

    public bool Conclude() => true;

    private sealed class Hand(CombatantInstance fighter, Random random) : IFighterInput
    {
        public event Action<SkillInstance>? OnSelectedSkillChanged { add { } remove { } }

        public SkillInstance? SelectedSkill { get; private set; }
        public CombatantInstance? SelectedTarget { get; private set; }
        public bool WaitingForCombatantSelection => false;

        public void EnsureSkillSelected()
        {
            if (SelectedSkill is not CombatantSkillInstance { CanBeChosen: true })
                SelectedSkill = Any(fighter.ActivatableSkills.FindAll(skill => skill.CanBeChosen));
        }

        public void StartListeningForInput() => SelectedTarget = Any(fighter.TargetableCombatants);

        public void StopListeningForInput() { }

        public void ClearInputSelections()
        {
            SelectedSkill = null;
            SelectedTarget = null;
        }

        public void CSRPassTurn() => ClearInputSelections();

        private T? Any<T>(IReadOnlyList<T> choices) where T : class =>
            choices.Count == 0 ? null : choices[random.Next(choices.Count)];
    }
}
