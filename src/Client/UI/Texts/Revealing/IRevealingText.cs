namespace MORV.Client;

/// <summary>A label whose text appears letter by letter, as if typed. <c>&lt;delay=1.5&gt;</c> in the text causes a pause.</summary>
public interface IRevealingText
{
    /// <summary>Called when the player has clicked the button on the label's object.</summary>
    Action<IRevealingText>? OnTextSkipped { get; set; }

    /// <summary>Called once per text, in the frame after its last letter has appeared.</summary>
    Action<IRevealingText>? OnFinalTextShown { get; set; }

    /// <summary>Called at each step, with the position that has been reached in the text including its tags.</summary>
    Action<IRevealingText, int>? OnTextIndexIncrement { get; set; }

    bool IsStartDelayActive { get; }

    bool IsFinalTextShown { get; }

    void RevealText(LocalizationText? text, bool skipDelay = false, bool skipReveal = false);

    void ShowFinalText();

    /// <summary>Clears the text and the progress.</summary>
    void ResetDisplay();
}
