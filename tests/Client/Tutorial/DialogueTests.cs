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
    public void A_dialogue_is_read_line_by_line_and_tells_of_each_step()
    {
        Assert.True(Manager.StartDialogue(sm_words));
        Assert.False(Manager.StartDialogue(sm_words));

        foreach (var (speaker, position) in new[] { ("Mother Crease", DialogueSpeakerID.SpeakerD), ("Maud", DialogueSpeakerID.SpeakerB) })
        {
            m_game.RunUntil(() => Manager.SpeechWindow.m_window.OrNone()?.WindowAnimator?.GetBool("bShow") == true && !Manager.AreSpeakersAnimating());
            m_game.App.Run(0.2f);
            Assert.Contains(Hand.Look(), sight => sight.Text == speaker);
            Assert.Equal(position, ((DialogueStepSpeakEntry)Manager.CurrentStep!).HighlightSpeakers);
            var step = Manager.StepIndex;

            // The first click shows the rest of the line, and only the second one ends it.
            Hand.Click(SPEECH);
            m_game.App.Run(0.1f);
            Assert.Equal(step, Manager.StepIndex);
            Hand.Click(SPEECH);
            m_game.RunUntil(() => Manager.StepIndex != step);
        }

        m_game.RunUntil(() => !Manager.DialogueRunning);
        Assert.Equal(["0", $"start {sm_words}", "1", "2", "3", "-1", "-2", $"end {sm_words}, running {sm_words}"], m_heard);
        Assert.False(UIManager.Instance.IsOpen<DialogueScene>() && !UIManager.Instance.IsInTransition);
    }

    [Fact]
    public void A_dialogue_can_be_skipped_while_its_speakers_still_enter()
    {
        Manager.StartDialogue(sm_words);
        m_game.RunUntil(() => Manager.AreSpeakersAnimating() && !UIManager.Instance.IsInTransition);

        Hand.Click("DialogueScene/m_skipButton");
        m_game.App.Run(0.05f);
        Assert.False(Manager.StartDialogue(sm_words));
        Manager.OnDialogueWindowSkipButton();

        m_game.RunUntil(() => !Manager.DialogueRunning);
        Assert.Single(m_heard, line => line.StartsWith("end"));
        Assert.True(Manager.StartDialogue(sm_words));
    }

    [Fact]
    public void A_dialogue_ends_when_its_stage_is_taken_away()
    {
        Manager.StartDialogue(sm_words);
        m_game.RunUntil(() => Manager.SpeechWindow.m_window.Alive());

        UIManager.Instance.ClearUIs(UIManager.MAX_PRIORITY);

        m_game.RunUntil(() => !Manager.DialogueRunning);
    }

    [Fact]
    public void A_dialogue_without_a_stage_still_begins_and_ends()
    {
        var bare = new Dialogue { m_initStep = new() };
        bare.Identify(7, "bare");
        AssetCacher.Instance.AddToCache(bare);

        Assert.False(Manager.StartDialogue(8));
        Assert.True(Manager.StartDialogue(7));
        m_game.RunUntil(() => !Manager.DialogueRunning);
        Manager.OnDialogueWindowSkipButton();
        m_game.App.Run(0.1f);

        Assert.Equal(["0", "start 7", "-1", "-2", "end 7, running 7", "-1", "-2", "end 0, running 0"], m_heard);
    }
}
