namespace MORV.Shared;

/// <summary>Pauses the battle for a moment, so that the player can take in what happened.</summary>
public sealed class SuspendCombatSkillAction : SkillAction
{
    public const string SECONDS_NAME = "param1";

    [DataSheetField(SECONDS_NAME)] public float m_seconds;

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (m_seconds > 0 && context.Caster != null)
            context.Combat.Suspend(m_seconds);
    }
}
