namespace MORV.Tests;

/// <summary>Plays a boss fight by hand, seeing only what a player sees: it weighs every move with plain sense, and then by the trick.</summary>
public sealed class TrickPlayer(BossTrick trick) : IBattleStage
{
    public float DeltaTime => 1;
    public bool IsReady => true;

    public IFighterVisual? Enter(CombatantInstance fighter) => null;

    public IFighterInput Ask(CombatantInstance fighter) => new Hand(fighter, trick);

    public void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed) => landed();

    public bool Conclude() => true;

    /// <summary>In health: what the foes lose, the dangerous and nearly beaten ones counting most, and what the friends gain.</summary>
    private static float Worth(Move move)
    {
        float Threat(CombatantInstance foe) =>
            TargetingUtils.GetStatValue(foe, TestContent.Id("stats/attack")) / (foe.CurrentHealth + foe.TotalShields);

        var (foes, friends) = (move.Reached.FindAll(move.Foes.Contains), move.Reached.FindAll(move.Friends.Contains));
        float worst = move.Foes.Max(Threat);
        return foes.Sum(foe => Math.Min(move.Damage, 1.2f * (foe.CurrentHealth + foe.TotalShields)) * (0.5f + Threat(foe) / worst))
            + friends.Sum(friend => Math.Min(move.Healing, friend.MaxHealth - friend.CurrentHealth) * (1.5f - friend.HealthPercentage))
            + friends.Count * move.Shield * move.Hero.MaxHealth / 100 * 0.6f
            + (move.Cheers || move.Curses || move.Guards ? 0.05f * move.Hero.MaxHealth : 0);
    }

    private sealed class Hand(CombatantInstance hero, BossTrick trick) : IFighterInput
    {
        private Move? m_move;

        public event Action<SkillInstance>? OnSelectedSkillChanged { add { } remove { } }

        public SkillInstance? SelectedSkill => m_move?.Skill;
        public CombatantInstance? SelectedTarget => m_move?.Target;
        public bool WaitingForCombatantSelection => false;

        public void EnsureSkillSelected() => m_move = hero.CurrentTeam != CombatTeamID.Player
            ? null
            : hero.ActivatableSkills.Where(skill => skill.CanBeChosen).SelectMany(Moves).MaxBy(move => trick.Weigh(move, Worth(move)));

        public void StartListeningForInput() { }

        public void StopListeningForInput() { }

        public void ClearInputSelections() => m_move = null;

        public void CSRPassTurn() => ClearInputSelections();

        private IEnumerable<Move> Moves(CombatantSkillInstance skill)
        {
            List<CombatantInstance> choices = [];
            skill.BuildTargetableList(hero.Combat!, new(hero), choices);
            var targets = new CombatTargetData(hero);
            skill.GetPrimaryTargets(targets, hero.GameSession);
            var reached = targets.Gather(CombatTargetSelectionFlags.PrimaryTargets);
            return reached.Count > 1 || choices is []
                ? [new(skill, choices.FirstOrDefault(), reached)]
                : choices.Select(target => new Move(skill, target, [target]));
        }
    }
}
