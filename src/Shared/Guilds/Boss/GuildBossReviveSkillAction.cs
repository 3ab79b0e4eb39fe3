namespace MORV.Shared;

/// <summary>Revives the guild boss, stronger than before.</summary>
public sealed class GuildBossReviveSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            target.GuildBossRevive();
    }
}
