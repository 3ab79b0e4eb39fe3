namespace MORV.Client;

/// <summary>The large page for cards and quests, with a picture at the left, and the kind, title and text at the right.</summary>
public sealed class CardPage : Component, IPointerClick
{
    [FromLayout] private readonly Image m_image = null!;
    [FromLayout] private readonly Label m_kindText = null!;
    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly RevealingLocalizedRichText m_descriptionText = null!;

    /// <summary>The height of the text if there is something close below it, for which long texts shrink. 0 for the usual height.</summary>
    [FromLayout] private readonly float m_textHeight;

    protected override void OnCreated()
    {
        if (m_textHeight > 0)
            m_descriptionText.Owner.Box!.SetSize(null, m_textHeight);
    }

    /// <param name="kindValues">The values for the placeholders in <paramref name="kind"/>.</param>
    public void Show(LocalizationText kind, int pictureTID, LocalizationText? title, LocalizationText? description, MadlibBlock? kindValues = null)
    {
        m_image.Sprite = DisplayDataUtils.GetIcon(pictureTID);
        m_image.Owner.IsActive = m_image.Sprite is not null;
        m_kindText.SetText(kind, kindValues);
        SetTitle(title);
        SetDescription(description);
    }

    public void SetTitle(LocalizationText? title) => m_titleText.SetText(title);

    public void SetDescription(LocalizationText? description, MadlibBlock? values = null)
    {
        m_descriptionText.MadLibs = values ?? new();
        m_descriptionText.RevealText(description, skipReveal: true);
    }

    /// <summary>Makes the text appear letter by letter. Used for stories and speech, not for rules.</summary>
    public void Tell() => m_descriptionText.RevealText(m_descriptionText.LocalizationText);

    /// <summary>Shows the rest of the text.</summary>
    public void OnPointerClick(PointerEvent e) => m_descriptionText.ShowFinalText();
}
