namespace MORV.Shared;

/// <summary>A stretch of a battle, updated until it hands over.</summary>
public abstract class CombatStep(CombatInstance combat)
{
    public CombatInstance Combat { get; } = combat;

    public virtual void Initialize() { }

    public virtual void Update() { }
}

/// <summary>Sets the battle up, and waits until the stage has all that it needs.</summary>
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

/// <summary>The winners cheer while the stage reports the result and shows it.</summary>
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

/// <summary>Clears the field, for good or for the next battle.</summary>
public sealed class CombatStepCleanup(CombatInstance combat) : CombatStep(combat)
{
    public override void Update() => Combat.CleanUp();
}

/// <summary>The player's data is being loaded anew: the battle stands still, and reports nothing, until its stage is cleared away.</summary>
public sealed class CombatStepPrepareForPlayerDataReload(CombatInstance combat) : CombatStep(combat);

/// <summary>All is over.</summary>
public sealed class CombatStepUninitialized(CombatInstance combat) : CombatStep(combat);
