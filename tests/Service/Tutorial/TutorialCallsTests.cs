using static MORV.Shared.TutorialResponseStatus;

namespace MORV.Tests;

public sealed class TutorialCallsTests : Wire
{
    private static readonly int sm_first = Lesson("first-light"), sm_next = Lesson("tap-a-skill"), sm_gate = Lesson("what-is-a-gate");

    private MORVTutorialSaveData Saved => Session.TutorialSaveData;

    [Fact]
    public void A_new_player_is_given_one_tutorial_after_the_other()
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
    public void A_tutorial_arranges_a_roll_once_however_often_it_starts()
    {
        using var rig = new ServiceRig(developer: false);
        var player = rig.NewPlayer();
        bool IsArranged() => rig.Look(player.ContactID, session => session.ForcedDieRollSaveData.TakeForcedRoll("first-light")) is not null;
        TutorialResponseStatus Start(bool ignoreComplete = false) => Ask(
            player, "StartTutorial", new StartTutorialRequestMessage { TutorialTID = sm_first, IgnoreComplete = ignoreComplete }).ErrorCode;

        Assert.Equal((None, true), (Start(), IsArranged()));
        Assert.Equal((None, false), (Start(), IsArranged()));
        Ask(player, "CompleteTutorial", new CompleteTutorialRequestMessage { TutorialTID = sm_first });
        Assert.Equal((None, false), (Start(ignoreComplete: true), IsArranged()));
    }

    [Fact]
    public void Only_a_developer_can_skip_the_first_evening()
    {
        using var rig = new ServiceRig(developer: false);
        var player = rig.NewPlayer();
        var skip = new CompleteTutorialRequestMessage { TutorialTID = Lesson("skip-the-first-evening") };

        Assert.Equal(CantStart, Ask(player, "CompleteTutorial", skip).ErrorCode);
        Assert.True(rig.Look(player.ContactID, session => session.TutorialSaveData.IsToBeCompleted(sm_first)));

        // This works even before the player has entered the first board.
        Assert.Equal(None, Ask(Player, "CompleteTutorial", skip).ErrorCode);
        Player.Load();
        Assert.True(Session.HasCompletedBoard(TestContent.Id("boards/candle-row")));
    }

    [Fact]
    public void A_players_tutorial_can_complete_others()
    {
        var tutorial = new TestTemplates().Read<TutorialNodeGraphTemplate>("""
            { "m_serviceCompleteResults": [{ "$type": "ServiceMarkTutorialsCompleteResult", "m_tutorials": ["tutorials/first-light"] }] }
            """);
        using var rig = new ServiceRig(developer: false);
        var player = rig.NewPlayer();
        rig.Arrange(player.ContactID, call => new TutorialResults(call).Run(tutorial, tutorial.ServiceCompleteResults));
        Assert.True(rig.Look(player.ContactID, session =>
            session.TutorialSaveData.HasCompletedTutorial(sm_first) && !session.TutorialSaveData.IsToBeCompleted(sm_first)));
    }

    [Fact]
    public void A_developer_can_change_which_tutorials_count_as_completed()
    {
        Ask<TutorialInitDataResponse>(new CSRMassCompleteTutorialsRequestMessage { TutorialTIDs = [sm_first, sm_next] });
        Assert.False(Saved.IsToBeCompleted(sm_first));
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = sm_first }, call: "CSRRemoveCompleteTutorial");
        Assert.Equal([sm_next], Saved.CompletedTutorialIDS);
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = sm_first, CSRRunResults = false }, call: "CSRCompleteTutorial");
        Assert.False(Saved.IsToBeCompleted(sm_gate));
        Ask<TutorialInitDataResponse>(new CompleteTutorialRequestMessage { TutorialTID = sm_first }, call: "CSRCompleteTutorial");
        Assert.True(Saved.IsToBeCompleted(sm_gate));

        Ask<TutorialInitDataResponse>(new CSRMassCompleteTutorialsRequestMessage(), InvalidRequest);
        Player.Ask<TutorialServiceResponse>(TUTORIAL_API, "CSREnableTutorials", new CSREnableTutorialsRequestMessage());
        Player.Load();
        Start(sm_gate, CantStart);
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
