namespace MORV.Tests;

/// <summary>An event with extra tries marks every door of the Cellars, so each of them must have some.</summary>
public sealed class ExtraAttemptsCoverEveryGroup : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var groups = content.All<DungeonTemplate>().Where(dungeon => dungeon.Type is RotatingDungeonData).Select(dungeon => dungeon.GroupID).Distinct().ToList();
        foreach (var activity in content.All<ExtraDungeonAttemptsActivityTemplate>())
        {
            foreach (var groupID in groups.Where(groupID => activity.GetExtraAttemptsForGroupID(groupID) == 0))
                report.Error(activity, nameof(activity.m_dungeonExtraAttempts), $"must add attempts for group {groupID}, too, because its doors are marked");
        }
    }
}
