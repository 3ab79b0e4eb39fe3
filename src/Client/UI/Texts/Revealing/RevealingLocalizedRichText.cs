namespace MORV.Client;

/// <summary>Lays out the whole text with all its tags at once, and then draws more and more of it. No word moves while it is revealed.</summary>
public sealed class RevealingLocalizedRichText : RevealingText
{
    public override bool IsFinalTextShown => RenderStringPos == END;

    /// <summary>Reveals a text. Its end is always reported, even if the text is shown at once.</summary>
    public override void RevealText(LocalizationText? text, bool skipDelay = false, bool skipReveal = false)
    {
        IsEndMarked = false;
        base.RevealText(text, skipDelay, skipReveal);
    }

    protected override string Prepare(string words)
    {
        HasTags = true;
        Show(InForcedCase(HTMLTagsHelper.RemoveCustomTags(words)));
        return words;
    }

    protected override void UpdateTextBasedOnRenderPosition()
    {
        // The layout knows which characters before this position belong to tags.
        var reached = RenderStringPos <= 0 ? 0 : HTMLTagsHelper.RemoveCustomTags(RenderString[..RenderStringPos]).Length;
        VisibleCharacters = RenderStringPos == END ? int.MaxValue
            : reached == 0 ? 0
            : Layout.Characters.Count(character => character.Source < reached);
    }
}
