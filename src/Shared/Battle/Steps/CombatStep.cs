namespace MORV.Shared;

/// <summary>A phase of a battle. It is updated until it sets the next one.</summary>
public abstract class CombatStep(CombatInstance combat)
{
    public CombatInstance Combat { get; } = combat;

    public virtual void Initialize() { }

    public virtual void Update() { }
}

/// <summary>Sets up the battle, and waits until the stage has loaded everything.</summary>
public sealed class CombatStepInit(CombatInstance combat) : CombatStep(combat)
{
    private bool m_ready;

    public override void Initialize() => m_ready = false;

    public override void Update()
    {
        if (!m_ready)
            Combat.SetUp();
        m_ready = true;
        if (Combat.Stage is not { IsReady: false })
            Combat.SetStep(Combat.ExecutingCombatStep);
    }
}

/// <summary>Lets the winners cheer while the stage reports and shows the result.</summary>
public sealed class CombatStepShowSummary(CombatInstance combat) : CombatStep(combat)
{
    public override void Initialize()
    {
        var winners = Combat.EndState == CombatEndState.Victory ? CombatTeamID.Player : CombatTeamID.Enemy;
        foreach (var fighter in Combat.AllCombatants.Where(fighter => fighter.OriginalTeam == winners && fighter.IsAlive))
            fighter.Visual?.PlayVictory();
    }

    public override void Update()
    {
        if (Combat.Stage!.Conclude())
            Combat.SetStep(Combat.CleanUpStep);
    }
}

/// <summary>Cleans up, either for good or before the next battle.</summary>
public sealed class CombatStepCleanup(CombatInstance combat) : CombatStep(combat)
{
    public override void Update() => Combat.CleanUp();
}

/// <summary>Freezes the battle while the player's data is reloaded. Nothing is reported until the stage has been removed.</summary>
public sealed class CombatStepPrepareForPlayerDataReload(CombatInstance combat) : CombatStep(combat);

/// <summary>The final step, which does nothing.</summary>
public sealed class CombatStepUninitialized(CombatInstance combat) : CombatStep(combat);
