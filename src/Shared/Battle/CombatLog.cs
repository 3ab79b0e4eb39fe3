using System.Text;

namespace MORV.Shared;

/// <summary>Builds the longer log messages of a verbose battle.</summary>
internal static class CombatLog
{
    public static string DescribeTeam(CombatInstance combat, CombatTeamID side)
    {
        var text = new StringBuilder($"--------- {side} Team -----------");
        foreach (var fighter in combat.AllCombatants.Where(fighter => fighter.CurrentTeam == side))
        {
            var stats = fighter.StatsContainer!;
            text.Append($"\n{side} {fighter.PositionIndex} ({fighter.CombatantTID}) ")
                .Append($"Level:{stats.ProgressState.m_level} HeroRank:{stats.ProgressState.HeroRank}")
                .Append($"\nStats: {combat.Settings.m_currentHealthStatTID}: {stats.Health}")
                .AppendJoin("", stats.CachedStats.Select(stat => $" {stat.Key}: {stat.Value}"))
                .Append("\nGear:")
                .AppendJoin("", fighter.Items.Select(item => $" {item.Template.name}({item.Template.TID})"))
                .Append("\nDice:");

            foreach (var skill in fighter.ActivatableSkills.Where(skill => skill.Dice is not null))
            {
                text.Append($"\nSkill {skill.SkillIndex}:{skill.Template.name}");
                foreach (var (index, die) in skill.Dice!.Dice.Index())
                {
                    text.Append($"\n   Die {index}:{die.Template.TID}")
                        .AppendJoin("", Enumerable.Range(0, die.NumFaces).Select(face => $" [{face}]:{die.GetFaceType(face)}"));
                }
            }
        }
        return text.ToString();
    }

    public static string DescribeInitiative(CombatInstance combat) =>
        "Remaining combatants Init / Speed / UIControlled stats" + string.Concat(
            from fighter in combat.AllCombatants
            where fighter.IsAlive
            let mark = fighter.CurrentInitiative >= combat.Settings.m_maxInitiative ? "✓" : " "
            select $"\n  {mark}{fighter.DebugName}: {fighter.CurrentInitiative} / {fighter.Speed} / {fighter.IsUIControlled}");
}
