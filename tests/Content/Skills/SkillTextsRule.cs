using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>Each gap in a skill's description names a value that one of its actions gives.</summary>
public sealed partial class SkillTextsRule : IContentRule
{
    [GeneratedRegex(@"\$([^$\s]+)\$")]
    private static partial Regex Gap { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = Skirmish.NewSession(seed: 1, content);
        foreach (var skill in content.All<SkillTemplate>("skills"))
        {
            var values = skill.GetArgDict(session, progress: null);
            foreach (Match gap in Gap.Matches(skill.Appearance?.Desc?.Text ?? ""))
            {
                if (!values.ContainsKey(gap.Groups[1].Value))
                    report.Error(skill, "m_appearance", $"no action gives {gap.Value} to its description");
            }
        }
    }
}
