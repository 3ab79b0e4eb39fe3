using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>No lesson has results that the service applies only for developers, because players could never complete it.</summary>
internal sealed partial class PlayersCanCompleteLessons : IContentRule
{
    [GeneratedRegex("""
        m_skipFTUESequenceID="([^"]+)"
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex DevelopersLesson { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var own = DevelopersLesson.Match(File.ReadAllText(Path.Combine(Repository.Content, "scenes/MainMenu.xml"))).Groups[1].Value;
        foreach (var lesson in content.All<TutorialNodeGraphTemplate>("tutorials").Where(lesson => lesson.ContentPath != own))
        {
            foreach (var result in lesson.ServiceStartResults.Concat(lesson.ServiceCompleteResults).OfType<DeveloperServiceResult>())
                report.Error(lesson, "m_service...Results", $"the service refuses a {result.GetType().Name} to players");
        }
    }
}
