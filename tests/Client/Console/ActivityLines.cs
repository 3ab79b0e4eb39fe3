namespace MORV.Tests;

internal sealed class ActivityLines : ConsoleLines
{
    private static MORVActivityManager Activities => MORVActivityManager.Instance;

    private static ActivityInstance Spender => Activities.GetActivity(CSRCommands.TIERED_SPENDER_B_TID)!;

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("StartActivity double-cellars"),
        new("ListActiveActivities", Says: " : double-cellars"),
        new("StopActivity double-cellars", () => !Activities.GetActivity(TestContent.Id("activities/double-cellars"))!.IsActive),
        new("StartStandardTieredSpenderB", () => Spender.IsActive),
        new("SetActivityProgress 972344697 10", () => Spender.Progress == 10),
        new("AddActivityProgress 972344697 5", () => Spender.Progress == 15),
        new("ResetActivity 972344697", () => Spender.Progress == 0),
        new("StopStandardTieredSpenderB", () => !Spender.IsActive),

        new("StartLootLagoon", () => Activities.GetActiveActivity<LootLagoonActivityTemplate>() is not null),
        new("SetLootLagoonRewards gold 1 gold 2 throws 3 amber 4", () => Session.ActivitySaveData.LootLagoonRewards.Count == 4),
        new("SetLootLagoonRequirements human elf dwarf beast orc", () => Session.ActivitySaveData.LootLagoonRequirements.Count == 5),
        new("RerollLootLagoonRequirements"),

        new("StartTwilightHallsSession 0 maud None None None None", Says: "must be started before a twilight halls session can be started"),
        new("StartTwilightHalls", Says: "Recommended Hero[0]  = "),
        new("StartTwilightHallsSession 4 maud None None None None", () => GameManager.Instance.CurrentGamePhase is HomePhase),
        new("StartTwilightHallsSession 0 maud None None None None", () => GameManager.Instance.CurrentGamePhase is BoardGamePhase),
    ];
}
