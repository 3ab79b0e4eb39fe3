namespace MORV.Client;

/// <summary>Closes a float text after its time. Its timer runs at the battle's speed, so the time is converted to the speed of float texts.</summary>
public sealed class FloatTextAutoClose : AutoClose
{
    /// <summary>How many seconds the text lasts at normal speed.</summary>
    public float UsualTime => base.ReturnAfterTime;

    public override float ReturnAfterTime => FloatTextManager.Battle is { CombatSpeed: var speed }
        ? base.ReturnAfterTime * CombatInstance.PlaySpeed(speed) / FloatTextManager.PlaySpeed(speed)
        : base.ReturnAfterTime;
}
