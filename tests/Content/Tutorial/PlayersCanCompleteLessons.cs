using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>The service does some things for developers only. A lesson that asks for one would never count as done.</summary>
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
