namespace MORV.Client;

/// <summary>Ends a float text. Its timer runs at the battle's speed; this makes it last as the speed of float texts asks.</summary>
public sealed class FloatTextAutoClose : AutoClose
{
    /// <summary>Seconds at the usual speed.</summary>
    public float UsualTime => base.ReturnAfterTime;

    public override float ReturnAfterTime => FloatTextManager.Battle is { CombatSpeed: var speed }
        ? base.ReturnAfterTime * CombatInstance.PlaySpeed(speed) / FloatTextManager.PlaySpeed(speed)
        : base.ReturnAfterTime;
}
