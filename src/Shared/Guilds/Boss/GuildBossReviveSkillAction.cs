namespace MORV.Shared;

/// <summary>The guild's boss gets up again, stronger than before.</summary>
public sealed class GuildBossReviveSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            target.GuildBossRevive();
    }
}
