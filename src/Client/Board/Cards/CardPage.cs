namespace MORV.Client;

/// <summary>The large sheet that cards and quests are told on: a picture at the left; its kind, title and text at the right.</summary>
public sealed class CardPage : Component, IPointerClick
{
    private readonly Image m_image = null!;
    private readonly Label m_kindText = null!;
    private readonly Label m_titleText = null!;
    private readonly RevealingLocalizedRichText m_descriptionText = null!;

    /// <summary>Of the text, where something stands close below it: a long one then takes smaller letters. 0: as the page has it.</summary>
    private readonly float m_textHeight;

    protected override void OnCreated()
    {
        if (m_textHeight > 0)
            m_descriptionText.Owner.Box!.SetSize(null, m_textHeight);
    }

    /// <param name="kindValues">What the words for the kind ask for.</param>
    public void Show(LocalizationText kind, int pictureTID, LocalizationText? title, LocalizationText? description, MadlibBlock? kindValues = null)
    {
        m_image.Sprite = DisplayDataUtils.GetIcon(pictureTID);
        m_image.Owner.IsActive = m_image.Sprite is not null;
        m_kindText.SetText(kind, kindValues);
        m_titleText.SetText(title);
        SetDescription(description);
    }

    public void SetDescription(LocalizationText? description, MadlibBlock? values = null)
    {
        m_descriptionText.MadLibs = values ?? new();
        m_descriptionText.RevealText(description, skipReveal: true);
    }

    /// <summary>Has its text appear letter by letter: for what is told or said, not for rules.</summary>
    public void Tell() => m_descriptionText.RevealText(m_descriptionText.LocalizationText);

    /// <returns>False: all of its text was there already.</returns>
    public bool FinishTelling()
    {
        var wasTelling = !m_descriptionText.IsFinalTextShown;
        m_descriptionText.ShowFinalText();
        return wasTelling;
    }

    public void OnPointerClick(PointerEvent e) => FinishTelling();
}
