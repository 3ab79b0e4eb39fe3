namespace MORV.Tests;

internal sealed class LessonLines : ConsoleLines
{
    private static readonly int sm_lesson = TestContent.Id("tutorials/write-a-letter");

    public override void Arrange(GameRig game) => game.ArrangeLessons(lessons => lessons.SetCSRTutorialsEnabled(true));

    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("ServiceListActiveTutorials", Says: "\nActive:\nNONE\nQueued:\nNONE\nErrors:\nNONE"),
        new("ServiceQueueTutorial write-a-letter"),
        new("ServiceListActiveTutorials", Says: $"Queued:\n{sm_lesson}:write-a-letter"),
        new("ServiceRemoveCompleteTutorial write-a-letter", () => !IsDone()),
        new("ServiceCompleteQueuedTutorials", IsDone),
        new("SkipFTUE", Says: "Enter Board or Combat in order to use SkipFTUE."),
    ];

    private static bool IsDone() => MORVTutorialServiceManager.Instance!.IsTutorialComplete(sm_lesson);
}
