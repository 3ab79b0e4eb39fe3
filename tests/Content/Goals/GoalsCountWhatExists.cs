namespace MORV.Tests;

/// <summary>A goal that counts things must count at least one that players can find.</summary>
public sealed class GoalsCountWhatExists : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var loader = new AssetLoader(content);
        var items = content.All<InventoryItemTemplate>().Select(item => new ItemAddedData(item.TID, 1, tid.NULL, loader)).ToList();
        foreach (var template in content.All<MORVGoalTemplate>().Where(goal => goal.ProgressCounter?.EventType == typeof(ItemAddedData)))
        {
            var goal = new MORVGoalInstance(template, GoalSettings.GoalType.Lifetime, loader);
            if (!items.Exists(found => template.ProgressCounter!.GetProgressForEvent(goal, found) > 0))
                report.Error(template, nameof(template.m_progressCounter), "no item fits, so the goal is never reached");
        }
    }
}
