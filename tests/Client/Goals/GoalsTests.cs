using static MORV.Shared.GoalSettings;

namespace MORV.Tests;

[Trait("Category", "Goals")]
public sealed class GoalsTests() : MORVPlayModeTestFixture(TIME_SCALE)
{
    private const float TIME_SCALE = 2;

    [Theory(DisplayName = "Verifies GoalsUI contains entries for different tabs.")]
    [InlineData(GoalType.Daily)]
    [InlineData(GoalType.Weekly)]
    [InlineData(GoalType.Monthly)]
    public void TestGoalEntriesExistForEachTab(GoalType goalType) => Assert.NotEmpty(EntriesOf(goalType));

    [Theory(DisplayName = "Verifies GoalsUI contains no duplicate entries for different tabs.")]
    [InlineData(GoalType.Daily)]
    [InlineData(GoalType.Weekly)]
    [InlineData(GoalType.Monthly)]
    public void TestDoesNotContainDuplicateActiveGoals(GoalType goalType) =>
        Assert.Distinct(EntriesOf(goalType).Select(entry => entry.ActiveGoal!.ID));

    private List<GoalEntry> EntriesOf(GoalType goalType)
    {
        LoadMainSceneAndOpenHomeUI();
        var screen = GoalsUI.OpenUI(GoalType.Daily)!;
        screen.SetTab(goalType);
        Game.Rest();
        Assert.Equal(goalType, screen.CurrTabContents!.GoalType);
        return [.. screen.CurrTabContents.Entries];
    }
}
