namespace MORV.Tests;

/// <summary>Plays a fight by hand, knowing only what a player sees. It rates every move by common sense, and then by the boss's trick.</summary>
/// <param name="trick">Null to use only common sense.</param>
public sealed class TrickPlayer(BossTrick? trick) : IBattleStage
{
    // How common sense values things, relative to one point of damage.
    private const float THREAT = 1f, FINISH = 0.5f, BLUNT = 0.5f, HEAL = 3f, SHIELD = 1f, GUARD = 0.2f, DARE = 0.7f, EFFECT = 0.3f;

    public float DeltaTime => 1;
    public bool IsReady => true;

    public IFighterVisual? Enter(CombatantInstance fighter) => null;

    public IFighterInput Ask(CombatantInstance fighter) => new Hand(fighter, trick);

    public void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed) => landed();

    public bool Conclude() => true;

    /// <summary>
    /// Returns the value of a move in health: what the foes lose, where dangerous and nearly beaten ones count most, and what the friends
    /// gain.
    /// </summary>
    private static float Worth(Move move)
    {
        var foes = move.Reached.FindAll(move.Foes.Contains);
        var friends = move.Reached.FindAll(move.Friends.Contains);
        var worst = move.Foes.Max(Threat);
        var nextBlow = move.Foes.Max(Move.AttackOf);
        return foes.Sum(foe => move.DamageTo(foe) * (1 + THREAT * Threat(foe) / worst))
            + foes.Where(foe => move.DamageTo(foe) >= Move.LifeOf(foe)).Sum(Move.AttackOf) * FINISH
            + (move.Gives("blunt") ? foes.Sum(Move.AttackOf) * BLUNT : 0)
            + friends.Sum(friend => Math.Min(move.Healing, friend.MaxHealth - friend.CurrentHealth) * (1.2f - friend.HealthPercentage)) * HEAL
            + friends.Count * move.Shield * SHIELD
            + (move.Guards ? nextBlow * move.Hero.HealthPercentage * GUARD : 0)
            + (move.Dares ? nextBlow * move.Hero.HealthPercentage * DARE : 0)
            + (move.Cheers || move.Curses ? move.Reached.Count * Move.AttackOf(move.Hero) * EFFECT : 0);
    }

    private static float Threat(CombatantInstance foe) => Move.AttackOf(foe) / Move.LifeOf(foe);

    private sealed class Hand(CombatantInstance hero, BossTrick? trick) : IFighterInput
    {
        private Move? m_move;

        public event Action<SkillInstance>? OnSelectedSkillChanged { add { } remove { } }

        public SkillInstance? SelectedSkill => m_move?.Skill;
        public CombatantInstance? SelectedTarget => m_move?.Target;
        public bool WaitingForCombatantSelection => false;

        public void EnsureSkillSelected() => m_move = hero.CurrentTeam != CombatTeamID.Player
            ? null
            : hero.ActivatableSkills.Where(skill => skill.CanBeChosen).SelectMany(Moves)
                .MaxBy(move => trick?.Weigh(move, Worth(move)) ?? Worth(move));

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
