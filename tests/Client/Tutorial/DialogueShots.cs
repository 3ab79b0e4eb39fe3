namespace MORV.Tests;

/// <summary>One line of a dialogue, on the board where the story has it.</summary>
internal abstract class DialogueShot(string board, string dialogue, int line = 1) : IShot
{
    public void Show(GameRig game)
    {
        new BoardPlayer(game, board: board).Continue();
        game.RunUntil(() => !DialogueManager.Instance.DialogueRunning);
        Assert.True(DialogueManager.Instance.StartDialogue(TestContent.Id($"dialogues/{board}/{dialogue}")));
        for (var read = 1; read <= line; read++)
        {
            game.RunUntil(() => DialogueManager.Instance is { CurrentStep: DialogueStepSpeakEntry, SpeechWindow.m_window: not null } stage
                && stage.IsFinalTextShown());
            game.App.Run(0.5f);
            if (read == line)
                return;
            UiDriver.Click("DialogueScene/m_speechTextField");
            game.App.Run(0.2f);
        }
    }
}

internal sealed class DialogueOpeningShot() : DialogueShot("candle-row", "opens");

internal sealed class DialogueLetterShot() : DialogueShot("the-post-road", "opens", line: 2);

internal sealed class DialogueFiveShot() : DialogueShot("the-toy-cupboard", "closes", line: 5);

internal sealed class DialogueQuestionShot() : DialogueShot("the-last-drawer", "her-question");

internal sealed class DialogueEndingShot() : DialogueShot("the-last-drawer", "her-throw", line: 6);
