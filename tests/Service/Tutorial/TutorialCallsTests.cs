using static MORV.Shared.TutorialResponseStatus;

namespace MORV.Tests;

public sealed class TutorialCallsTests : Wire
{
    private static readonly int sm_first = Lesson("first-light"), sm_next = Lesson("tap-a-skill"), sm_gate = Lesson("what-is-a-gate");

    private MORVTutorialSaveData Saved => Session.TutorialSaveData;

    [Fact]
    public void A_new_player_is_handed_one_lesson_after_the_other()
    {
        Assert.True(Saved.IsToBeCompleted(sm_first) && !Saved.IsToBeCompleted(sm_next));
        Start(1, NoSuchObject);
        Start(sm_first);
        Assert.True(Saved.IsToBeCompleted(sm_first));
        Assert.NotNull(Take("first-light"));

        Complete(sm_first);
        Assert.True(Saved.HasCompletedTutorial(sm_first) && Saved.IsToBeCompleted(sm_next) && !Saved.IsToBeCompleted(sm_first));
        Start(sm_first, AlreadyCompleted);
    }

    [Fact]
    public void Whoever_looks_at_a_lesson_again_gets_nothing_by_it()
    {
        using var rig = new ServiceRig(developer: false);
        var player = rig.NewPlayer();
        Ask(player, nameof(TutorialCalls.CompleteTutorial), new CompleteTutorialRequestMessage { TutorialTID = sm_first });

        var answer = Ask(player, nameof(TutorialCalls.StartTutorial), new StartTutorialRequestMessage { TutorialTID = sm_first, IgnoreComplete = true });

        Assert.Equal(None, answer.ErrorCode);
        Assert.Null(rig.Look(player.ContactID, session => session.ForcedDieRollSaveData.TakeForcedRoll("first-light")));
    }

    [Fact]
    public void A_developer_changes_what_counts_as_learned()
    {
        Ask<TutorialInitDataResponse>(new CSRMassCompleteTutorialsRequestMessage { TutorialTIDs = [sm_first, sm_next] });
        Assert.False(Saved.IsToBeCompleted(sm_first));
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = sm_first }, call: "CSRRemoveCompleteTutorial");
        Assert.Equal([sm_next], Saved.CompletedTutorialIDS);
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = sm_first, CSRRunResults = false }, call: "CSRCompleteTutorial");
        Assert.False(Saved.IsToBeCompleted(sm_gate));
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = sm_first }, call: "CSRCompleteTutorial");
        Assert.True(Saved.IsToBeCompleted(sm_gate));
    }

    private static int Lesson(string name) => TestContent.Id($"tutorials/{name}");

    private static TutorialInitDataResponse Ask(WirePlayer player, string call, object request) =>
        player.Ask<TutorialInitDataResponse>(TUTORIAL_API, call, request);

    private object? Take(string roll) => Rig.Look(Player.ContactID, session => session.ForcedDieRollSaveData.TakeForcedRoll(roll));

    private void Start(int tutorialTID, TutorialResponseStatus expected = None) =>
        Ask<TutorialInitDataResponse>(new StartTutorialRequestMessage { TutorialTID = tutorialTID }, expected);

    private void Complete(int tutorialTID) =>
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = tutorialTID }, call: "CompleteTutorial");
}
