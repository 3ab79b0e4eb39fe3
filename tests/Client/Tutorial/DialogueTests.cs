namespace MORV.Tests;

public sealed class DialogueTests : IDisposable
{
    private const string SPEECH = "DialogueScene/m_speechTextField";

    private static readonly int sm_words = TestContent.Id("dialogues/the-last-drawer/a-kind-word");

    private readonly GameRig m_game = new();
    private readonly List<string> m_heard = [];

    public DialogueTests()
    {
        DialogueManager.OnDialogueStart += id => m_heard.Add($"start {id}");
        DialogueManager.OnDialogueEnd += id => m_heard.Add($"end {id}, running {Manager.ExecutingDialogueTID}");
        Manager.OnStepIndexChanged += (_, index) => m_heard.Add($"{index}");
    }

    private static DialogueManager Manager => DialogueManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_dialogue_is_read_line_by_line_and_reports_each_step()
    {
        Assert.True(Manager.StartDialogue(sm_words));
        Assert.False(Manager.StartDialogue(sm_words));

        foreach (var (speaker, position) in new[] { ("Mother Crease", DialogueSpeakerID.SpeakerD), ("Maud", DialogueSpeakerID.SpeakerB) })
        {
            m_game.RunUntil(() => Manager.SpeechWindow.m_window.OrNone()?.WindowAnimator?.GetBool("bShow") == true && !Manager.AreSpeakersAnimating());
            m_game.App.Run(0.2f);
            Assert.Contains(UiDriver.Look(), sight => sight.Text == speaker);
            Assert.Equal(position, ((DialogueStepSpeakEntry)Manager.CurrentStep!).HighlightSpeakers);
            var step = Manager.StepIndex;

            // The first click shows the rest of the line, and only the second one goes on to the next.
            UiDriver.Click(SPEECH);
            m_game.App.Run(0.1f);
            Assert.Equal(step, Manager.StepIndex);
            UiDriver.Click(SPEECH);
            m_game.RunUntil(() => Manager.StepIndex != step);
        }

        m_game.RunUntil(() => !Manager.DialogueRunning);
        Assert.Equal(["0", $"start {sm_words}", "1", "2", "3", "-1", "-2", $"end {sm_words}, running {sm_words}"], m_heard);
        Assert.False(UIManager.Instance.IsOpen<DialogueScene>() && !UIManager.Instance.IsInTransition);
    }

    [Fact]
    public void An_action_in_a_later_line_is_played_even_if_the_earlier_lines_were_skipped()
    {
        Assert.True(Manager.StartDialogue(TestContent.Id("dialogues/the-post-road/bodo")));
        m_game.RunUntil(() =>
        {
            Manager.UserAdvancedSpeech = Manager.StepIndex < 3;
            return Manager.StepIndex == 3;
        });
        m_game.App.Run(0.2f);

        var bodo = Manager.GetModelState(Manager.GetCurrentSpeaker(DialogueSpeakerID.SpeakerD))!;
        Assert.Equal(Animator.Hash("Shakes"), bodo.ActorAnimator!.State(1).NameHash);
    }

    [Fact]
    public void A_dialogue_over_a_card_can_be_skipped_while_its_speakers_are_still_entering()
    {
        UIManager.Instance.OpenUI(MORVUISettings.Instance.AdventureCardUITID);
        Manager.StartDialogue(sm_words);
        m_game.RunUntil(() => Manager.AreSpeakersAnimating() && !UIManager.Instance.IsInTransition);

        UiDriver.Click("DialogueScene/m_skipButton");
        m_game.App.Run(0.05f);
        Assert.False(Manager.StartDialogue(sm_words));
        Manager.OnDialogueWindowSkipButton();

        m_game.RunUntil(() => !Manager.DialogueRunning);
        Assert.Single(m_heard, line => line.StartsWith("end"));
        Assert.True(Manager.StartDialogue(sm_words));
    }

    [Fact]
    public void A_dialogue_ends_when_its_stage_is_removed()
    {
        Manager.StartDialogue(sm_words);
        m_game.RunUntil(() => Manager.SpeechWindow.m_window.Alive());

        UIManager.Instance.ClearUIs(UIManager.MAX_PRIORITY);

        m_game.RunUntil(() => !Manager.DialogueRunning);
    }

    [Fact]
    public void A_dialogue_without_a_stage_still_begins_and_ends()
    {
        Assert.False(Manager.StartDialogue(7));
        Play(new());
        m_game.RunUntil(() => !Manager.DialogueRunning);
        Manager.OnDialogueWindowSkipButton();
        m_game.App.Run(0.1f);

        Assert.Equal(["0", "start 7", "-1", "-2", "end 7, running 7", "-1", "-2", "end 0, running 0"], m_heard);
    }

    [Fact]
    public void Speakers_and_props_appear_and_disappear_as_the_steps_say()
    {
        var maud = Speaker("maud-lanternhand");
        var pip = Speaker("pip-cinderbrush");
        var mirrin = Speaker("mirrin-who-is-two");
        var letter = TestContent.Id("screens/Tutorial/items/Letter");
        var die = TestContent.Id("screens/Tutorial/items/Die");
        Play(
            new() { m_sceneTID = TestContent.Id("screens/Tutorial/DialogueScene"), m_speakerATID = maud, m_speakerBTID = pip, m_sceneItemTIDs = [letter] },
            new DialogueStepSetTextEntry { m_itemTID = letter, m_tag = "address", m_text = "WORD_SKIP" },
            new DialogueStepChangeSceneItemEntry { m_sceneItemChangeFromTID = letter, m_sceneItemChangeToTID = die },
            new DialogueStepChangeSpeakerEntry { m_replaceSpeaker = DialogueSpeakerID.SpeakerC, m_speakerTID = mirrin },
            new DialogueStepChangeModelEntry { m_speakerTID = mirrin, m_modelStateName = "OTHER way up" },
            new DialogueStepChangeMultiSpeakerEntry
            {
                m_changeSpeakerInfo = [new() { m_replaceSpeaker = DialogueSpeakerID.SpeakerA, m_speakerTID = pip }, new() { m_replaceSpeaker = DialogueSpeakerID.SpeakerB, m_speakerTID = maud }],
            },
            new DialogueStepChangeSpeakerEntry { m_replaceSpeaker = DialogueSpeakerID.SpeakerA },
            new DialogueStepWaitEntry { m_waitTime = 1 });

        m_game.RunUntil(() => Manager.StepIndex == 2);
        Assert.Equal("Skip", (Manager.GetSceneItem(letter)!.GetTextWithTag("address") as Label)!.Text);
        Assert.Null(Manager.GetSceneItem(letter)!.GetTextWithTag("Address"));
        m_game.RunUntil(() => Manager.StepIndex == 3);
        Assert.Equal((SceneItemState.Hidden, SceneItemState.Shown), (Manager.GetSceneItem(letter)!.ItemState, Manager.GetSceneItem(die)!.ItemState));
        m_game.RunUntil(() => Manager.StepIndex == 5);
        Assert.Equal(TestContent.Id("visuals/speakers/mirrin-other-way-up"), FigureAt(DialogueSpeakerID.SpeakerC));
        m_game.RunUntil(() => Manager.StepIndex == 6);
        Assert.Equal(TestContent.Id("visuals/speakers/pip-cinderbrush"), FigureAt(DialogueSpeakerID.SpeakerA));
        Assert.Equal(TestContent.Id("visuals/speakers/maud-lanternhand"), FigureAt(DialogueSpeakerID.SpeakerB));
        m_game.RunUntil(() => Manager.StepIndex == 7);
        Assert.Null(Manager.GetCurrentSpeaker(DialogueSpeakerID.SpeakerA));

        TimeManager.Instance.IsPaused = true;
        m_game.App.Run(2);
        Assert.Equal(7, Manager.StepIndex);
        TimeManager.Instance.IsPaused = false;
        m_game.RunUntil(() => !Manager.DialogueRunning);
        Assert.All(GameObjectPool.GetPool(TestContent.Id("visuals/speakers/maud-lanternhand"))!.Instances, figure => Assert.False(figure.IsActive));
    }

    [Fact]
    public void A_line_with_a_voice_is_revealed_at_once_and_still_waits_for_the_player()
    {
        Play(
            new() { m_sceneTID = TestContent.Id("screens/Tutorial/DialogueScene"), m_windowTID = TestContent.Id("screens/Tutorial/SpeechWindow"), m_speakerBTID = Speaker("urg-nine-songs") },
            new DialogueStepSpeakEntry
            {
                m_highlightSpeakers = DialogueSpeakerID.SpeakerB, m_speechAnchor = DialogueSpeakerID.SpeakerB,
                m_dialogueText = "WORD_LOW_TIDE_URG_1", m_dialogueSound = SpecificSoundGroup.Parse("land"),
            });

        m_game.RunUntil(() => Manager.LastPlayedSound is not null);
        m_game.App.Run(0.05f);
        Assert.True(Manager.IsFinalTextShown());
        m_game.App.Run(5);
        Assert.Equal(1, Manager.StepIndex);

        UiDriver.Press(Key.Space);
        m_game.RunUntil(() => !Manager.DialogueRunning);
        Assert.Null(Manager.LastPlayedSound);
    }

    [Fact]
    public void A_dialogue_moves_stage_and_speakers_and_camera_and_releases_them_when_it_is_skipped()
    {
        new BoardPlayer(m_game).Continue();
        var dialogue = new TestTemplates().Read<Dialogue>("""
            { "m_initStep": { "m_sceneTID": "screens/Tutorial/DialogueScene", "m_speakerBTID": "speakers/maud-lanternhand" },
              "m_dialogueStepEntries": [
                { "$type": "DarkeningOnOffEntry", "m_darkeningOn": true, "m_immedaite": true },
                { "$type": "DialogueStepSetAnimatorVariableEntry", "m_speakerTID": "speakers/maud-lanternhand", "m_animationTargetLogic": [
                  null, { "$type": "ActorDialogueAnimationTargetLogic",
                    "m_triggerInfo": { "m_varType": "Bool", "m_varName": "bHighlight", "m_boolVarValue": true } }] },
                { "$type": "DialogueStepFireAudioEventEntry", "m_eventName": "Strike" },
                { "$type": "PanCameraToLocationEntry", "m_locationName": "nowhere" },
                { "$type": "PanCameraToLocationEntry", "m_locationName": "toyShopNode" },
                { "$type": "DialogueStepWaitEntry", "m_waitTime": 60 }] }
            """);
        AssetCacher.Instance.AddToCache(dialogue);
        Assert.True(Manager.StartDialogue(dialogue.TID));

        m_game.RunUntil(() => Manager.CurrentStep is DialogueStepWaitEntry);
        Assert.True(Manager.Scene!.Owner.Get<Animator>()!.GetBool("bDarkeningOn"));
        Assert.True(Manager.GetModelState(Manager.GetCurrentSpeaker(DialogueSpeakerID.SpeakerB))!.ActorAnimator!.GetBool("bHighlight"));

        Manager.OnDialogueWindowSkipButton();
        m_game.RunUntil(() => !Manager.DialogueRunning);
        new BoardPlayer(m_game).Continue();
    }

    private static int Speaker(string name) => TestContent.Id($"speakers/{name}");

    private static int FigureAt(DialogueSpeakerID position) =>
        AssetFactory.GetTIDFromObject(Manager.GetModelState(Manager.GetCurrentSpeaker(position))!.Owner);

    private static void Play(DialogueStepInitEntry stage, params DialogueStepEntry[] steps)
    {
        var dialogue = new Dialogue { m_initStep = stage };
        dialogue.m_dialogueStepEntries.AddRange(steps);
        dialogue.Identify(7, "sample");
        AssetCacher.Instance.AddToCache(dialogue);
        Assert.True(Manager.StartDialogue(7));
    }
}
