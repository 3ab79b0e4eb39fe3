using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// Each placeholder in a skill's texts refers to a value of one of its actions, and each level of a hero's skill raises the values that its
/// preview mentions.
/// </summary>
public sealed partial class SkillTextsRule : IContentRule
{
    [GeneratedRegex(@"\$([^$\s]+)\$")]
    private static partial Regex Gap { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = Skirmish.NewSession(seed: 1, content);
        var ofHeroes = content.All<CombatantTemplate>("heroes")
            .SelectMany(hero => hero.m_baseSkills.ActivatableSkills).Select(skill => skill.SkillTID).ToHashSet();
        var isRead = content.All<CombatantTemplate>()
            .SelectMany(fighter => fighter.m_baseSkills.ActivatableSkills).Select(skill => skill.SkillTID).ToHashSet();
        foreach (var skill in content.All<SkillTemplate>("skills"))
        {
            var look = skill.Appearance ?? new();
            if (isRead.Contains(skill.TID) && (look.Name.IsNullOrEmpty() || look.GetDescForLevel(0).IsNullOrEmpty()))
                report.Error(skill, "m_appearance", "a fighter's sheet shows its name and description: it needs both");
            var first = skill.GetArgDict(session, progress: null);
            foreach (var gap in Gaps([look.Desc, .. look.m_perLevelDesc, .. look.m_perLevelPreviewDesc]).Except(first.Keys))
                report.Error(skill, "m_appearance", $"no action provides the value ${gap}$ of its description");

            if (!ofHeroes.Contains(skill.TID))
                continue;
            var count = ProgressionMappingTemplate.GetCostTable(skill.ProgressionMappingTID, ProgressionType.Level, session.Loader)!.ProgressCount;
            var levels = Enumerable.Range(0, count).Select(level => skill.GetArgDict(session, new ProgressionSaveData { m_level = level })).ToList();
            if (levels.Zip(levels.Skip(1), IsSame).Contains(true))
                report.Error(skill, nameof(look.m_perLevelPreviewDesc), "a hero's skill needs a value that grows with each level, and a text naming it");

            bool IsSame(Dictionary<string, object> before, Dictionary<string, object> now) =>
                Gaps(look.m_perLevelPreviewDesc).All(gap => Equals(before.GetValueOrDefault(gap), now.GetValueOrDefault(gap)));
        }
    }

    private static IEnumerable<string> Gaps(IEnumerable<LocalizationText?> texts) =>
        texts.SelectMany(text => Gap.Matches(text?.Text ?? "")).Select(gap => gap.Groups[1].Value);
}
