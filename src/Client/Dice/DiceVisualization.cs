namespace MORV.Client;

/// <summary>
/// One roll on the table. The dice fly in one after another and come to rest in a row. On a board they disappear when the player has had time
/// to read them, in combat when their faces have taken effect. On screens they stay until they are removed.
/// </summary>
public sealed class DiceVisualization : Component
{
    /// <summary>How fast a die turns while it waits to be thrown, in radians per second.</summary>
    private const float WAITING_TURN = 0.8f;

    private static readonly Quaternion sm_onCorner = Quaternion.CreateFromAxisAngle(Vector3.Normalize(new(1, 0, 1)), 0.955f);

    [FromLayout] private readonly float m_spacing = 1.2f, m_dieSize = 0.66f;
    [FromLayout] private readonly float m_rollDuration = 1.2f, m_holdDuration = 0.8f, m_dieStagger = 0.08f;

    /// <summary>Where the hand lets go of a die, relative to where it comes to rest.</summary>
    [FromLayout] private readonly Vector3 m_hand = new(-3, 2.2f, -1.5f);

    [FromLayout] private readonly string m_sound = "dice-bone";

    /// <summary>The edge of the dice at rest that is highest on the screen. Only known on boards.</summary>
    [FromLayout] private readonly SceneObject? m_farEdge;

    private readonly List<DieAppearanceVisual> m_dice = [];

    public DiceVisualizationType Type { get; private set; }
    public bool DiceAreMoving { get; private set; }
    public IReadOnlyList<DieAppearanceVisual> Dice => m_dice;
    public SceneObject? FarEdge => m_farEdge;

    public void Deinit()
    {
        CancelRoutines();
        DiceAreMoving = false;

        // A screen may have moved the dice to the layer of its own camera.
        Owner.SetLayerBelow(0);
        m_dice.ForEach(die => die.Deinit());
        m_dice.Clear();
        GameObjectPool.ReleaseToPool(this);
    }

    internal void Show(
        DiceVisualizationType type, DieRollOutcomeSet outcomes, BaseCamera? camera, float speed, Action? onRest, Action? onComplete)
    {
        Type = type;
        foreach (var outcome in outcomes.Outcomes.DistinctBy(outcome => outcome.DieIndex))
        {
            var visualTID = outcome.DieInstance.Template.Appearance?.VisualTID ?? tid.NULL;
            if (GameObjectPool.GetFromPool<DieAppearanceVisual>(visualTID, Owner) is not { } die)
                continue;
            die.Init(outcome, camera, type, speed);
            die.Owner.LocalScale = new(m_dieSize);
            m_dice.Add(die);
        }

        var isInstant = m_dice.Count == 0 || float.IsInfinity(speed) || type == DiceVisualizationType.COMBAT && !SaveDataManager.Instance.DiceRollAnimation;
        StartRoutine(Play([.. m_dice.Select((_, index) => Throw(index))], isInstant, speed, onRest, onComplete));
    }

    private DieTrajectory Throw(int index)
    {
        var rest = new Vector3((index - (m_dice.Count - 1) / 2f) * m_spacing, 0, Scatter(0.12f));
        return new(rest + m_hand + new Vector3(Scatter(0.8f), 0, 0), rest, m_dice[index].Solid, m_dieSize, Scatter(0.4f));

        static float Scatter(float most) => (VisualRandom.Shared.NextSingle() * 2 - 1) * most;
    }

    private IEnumerator Play(DieTrajectory[] throws, bool isInstant, float speed, Action? onRest, Action? onComplete)
    {
        var lastRests = m_rollDuration + (throws.Length - 1) * m_dieStagger;
        if (!isInstant)
        {
            DiceAreMoving = true;
            var hasKnocked = false;
            for (var time = 0f; time < lastRests; time += Delta())
            {
                Place(throws, time);
                if (!hasKnocked && time >= DieTrajectory.FIRST_KNOCK * m_rollDuration)
                {
                    hasKnocked = true;
                    AudioManager.PlaySound(m_sound);
                }
                yield return Wait.Frame;
            }
        }

        Place(throws, float.MaxValue);
        DiceAreMoving = false;
        if (!isInstant && Type != DiceVisualizationType.COMBAT)
            m_dice.ForEach(static die => die.PlayRolledEffect());
        onRest?.Invoke();
        for (var time = 0f; !isInstant && time < m_holdDuration || DiceVisualizationManager.Instance.PauseOnOutcome; time += Delta())
            yield return Wait.Frame;
        if (Type == DiceVisualizationType.BOARD)
            m_dice.ForEach(static die => die.TriggerFadeOut());
        onComplete?.Invoke();

        // Dice that haven't been thrown yet turn on their corners, because a die that lies still would look like a result.
        for (var turn = 0f; float.IsInfinity(speed); turn += WAITING_TURN * TimeManager.Instance.DeltaTimePause)
        {
            foreach (var die in m_dice)
                StandOnCorner(die, turn);
            yield return Wait.Frame;
        }

        if (Type == DiceVisualizationType.UI)
            yield break;
        yield return Wait.Until(() => m_dice.TrueForAll(static die => die.IsGone));
        DiceVisualizationManager.Instance.Remove(this);

        float Delta() => TimeManager.Instance.DeltaTimePause * speed;
    }

    private void StandOnCorner(DieAppearanceVisual die, float turn)
    {
        die.Owner.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * sm_onCorner;
        die.Owner.LocalPosition = die.Owner.LocalPosition with { Y = m_dieSize * die.Solid.DepthAt(sm_onCorner) };
    }

    private void Place(DieTrajectory[] throws, float time)
    {
        for (var i = 0; i < throws.Length; i++)
        {
            var die = m_dice[i].Owner;
            var part = (time - i * m_dieStagger) / m_rollDuration;
            die.IsActive = part >= 0;
            (die.LocalPosition, die.LocalRotation) = throws[i].At(Math.Clamp(part, 0, 1));
            m_dice[i].SetFlying(part is >= 0 and < 1);
        }
    }
}
