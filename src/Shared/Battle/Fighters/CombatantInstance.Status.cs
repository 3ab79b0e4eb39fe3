namespace MORV.Shared;

// A fighter's status and position. All flags are reference-counted: everyone who sets one must clear it again.
public sealed partial class CombatantInstance
{
    private const int MAX_ACTIONS = 2;

    private BooleanOrdinal m_stunned;
    private BooleanOrdinal m_asleep;
    private BooleanOrdinal m_disabled;
    private BooleanOrdinal m_exposed;
    private BooleanOrdinal m_protector;
    private BooleanOrdinal m_stealthed;
    private BooleanOrdinal m_dodge;
    private BooleanOrdinal m_blockDeath;
    private BooleanOrdinal m_blockRevive;
    private BooleanOrdinal m_blockCooldowns;
    private int m_provocations;

    public bool IsStunned
    {
        get => m_stunned.Value;
        set
        {
            if (GameSession.Switches.CSRIgnoreStun)
                return;
            m_stunned.Value = value;
            Visual?.SetIncapacitated(IsIncapacitated);
        }
    }

    public bool IsAsleep
    {
        get => m_asleep.Value;
        set
        {
            m_asleep.Value = value;
            Visual?.SetIncapacitated(IsIncapacitated);
        }
    }

    public bool IsIncapacitated => IsStunned || IsAsleep;

    /// <summary>Whether the fighter can use only its attack skill.</summary>
    public bool IsDisabled { get => m_disabled.Value; set => m_disabled.Value = value; }

    /// <summary>Whether the fighter can be attacked even in the back line.</summary>
    public bool Exposed { get => m_exposed.Value; set => m_exposed.Value = value; }

    /// <summary>Whether the fighter protects all others on its side.</summary>
    public bool Protector { get => m_protector.Value; set => m_protector.Value = value; }

    public bool Stealthed { get => m_stealthed.Value; set => m_stealthed.Value = value; }
    public bool Dodge { get => m_dodge.Value; set => m_dodge.Value = value; }
    public bool BlockDeath { get => m_blockDeath.Value; set => m_blockDeath.Value = value; }
    public bool BlockRevive { get => m_blockRevive.Value; set => m_blockRevive.Value = value; }
    public bool BlockCooldowns { get => m_blockCooldowns.Value; set => m_blockCooldowns.Value = value; }

    /// <summary>The fighter whom this one must attack.</summary>
    public CombatantInstance? ProvokeTarget { get; private set; }
    public bool IsProvoked => ProvokeTarget is { IsAlive: true };

    public int TurnsTaken { get; set; }
    public int ActionsRemaining { get; private set; }

    public bool IsFrontline => Combat?.IsFrontline(this) ?? true;

    /// <summary>Whether normal attacks can't reach the fighter.</summary>
    public bool IsProtected =>
        !Protector && Combat is not null && (Combat.HasAllyWithProtector(this) || (!Exposed && Combat.IsInProtectedPosition(this)));

    public bool IsHealthBarAnimating => Visual is { IsHealthBarAnimating: true };

    /// <summary>
    /// Starts or ends a provocation. Only the latest provoker counts. Their provocations are counted, because a renewed effect ends only
    /// after the new one has begun.
    /// </summary>
    public void SetProvoked(CombatantInstance? by, bool on)
    {
        if (on)
        {
            m_provocations = by == ProvokeTarget ? m_provocations + 1 : 1;
            ProvokeTarget = by;
        }
        else if (by == ProvokeTarget && --m_provocations < 1)
        {
            ProvokeTarget = null;
        }
    }

    public void SetActiveCombatant(bool active)
    {
        Visual?.SetActiveCombatant(active);
        if (!active)
            return;
        ActionsRemaining = 1;
        HasTakenHitForOtherCombatant = false;
    }

    public int DecrementActionsRemaining() => --ActionsRemaining;

    public void IncrementActionsRemaining()
    {
        if (ActionsRemaining >= MAX_ACTIONS)
        {
            Combat?.Log?.Invoke($"{DebugName} already has an Extra Action queued up -- cannot gain any more.");
            return;
        }
        Combat?.Log?.Invoke($"{DebugName} gains an Extra Action");
        ActionsRemaining++;
        // A fighter who is asleep or stunned won't act anyway.
        if (!IsIncapacitated)
            Visual?.FloatText(Settings.m_extraActionText);
    }

    public void Activate()
    {
        if (!IsStunned)
            Visual?.Activate();
    }

    public void SetSelected(bool selected, bool isTarget) => Visual?.SetReticle(selected, isTarget);

    public void UpdateHealthBar(float seconds) => Visual?.UpdateHealthBar(seconds);

    public void PostHealthBarUpdate() => Visual?.PostHealthBarUpdate();

    public void UpdateHealthBarSkills(CombatTurnStep step) => Visual?.UpdateHealthBarSkills(step);
}
