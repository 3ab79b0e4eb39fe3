namespace MORV.Client;

/// <summary>Sets its whole text at once, with all tags, and draws more and more of it: no word moves while it is typed.</summary>
public sealed class RevealingLocalizedRichText : RevealingText
{
    public override bool IsFinalTextShown => RenderStringPos == END;

    /// <summary>It tells of the end of each text, also of one that is shown at once.</summary>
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
        // The layout knows which of the characters before that place were tags.
        var reached = RenderStringPos <= 0 ? 0 : HTMLTagsHelper.RemoveCustomTags(RenderString[..RenderStringPos]).Length;
        VisibleCharacters = RenderStringPos == END ? int.MaxValue
            : reached == 0 ? 0
            : Layout.Characters.Count(character => character.Source < reached);
    }
}
