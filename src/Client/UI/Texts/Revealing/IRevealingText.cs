namespace MORV.Client;

/// <summary>A label whose text appears letter by letter, as if typed. <c>&lt;delay=1.5&gt;</c> in the text makes it pause.</summary>
public interface IRevealingText
{
    /// <summary>The player has clicked the button on the label's object.</summary>
    Action<IRevealingText>? OnTextSkipped { get; set; }

    /// <summary>Once for a reveal, in the frame after its last letter.</summary>
    Action<IRevealingText>? OnFinalTextShown { get; set; }

    /// <summary>At each step, with the place that it has reached in the text with its tags.</summary>
    Action<IRevealingText, int>? OnTextIndexIncrement { get; set; }

    bool IsStartDelayActive { get; }

    bool IsFinalTextShown { get; }

    void RevealText(LocalizationText? text, bool skipDelay = false, bool skipReveal = false);

    void ShowFinalText();

    /// <summary>Forgets the text and how far it had come.</summary>
    void ResetDisplay();
}
