using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>Every action, effect group, equation, targeting policy and sequence step in the code is used by some content file.</summary>
public sealed partial class EveryMechanismIsUsedRule : IContentRule
{
    private static readonly Type[] sm_families =
    [
        typeof(SkillAction), typeof(AugmentAction), typeof(SkillEquationComponent), typeof(TargetSelectionPolicy),
        typeof(SkillSequenceStep),
    ];

    [GeneratedRegex("""
        "\$type":\s*"(\w+)"
        """)]
    private static partial Regex TypeName { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var named = content.Index.TemplatePaths
            .SelectMany(path => TypeName.Matches(content.Index.ReadText(path + ".json")!))
            .Select(match => match.Groups[1].Value)
            .ToHashSet();

        foreach (var type in typeof(SkillAction).Assembly.GetTypes().Concat(typeof(MotionStep).Assembly.GetTypes()))
        {
            if (!type.IsAbstract && sm_families.Any(type.IsSubclassOf) && !named.Contains(type.Name))
                report.Error("skills", $"no skill, effect, talent, die, rune or sequence uses {type.Name}");
        }
    }
}
