namespace MORV.Client;

/// <summary>A board step's screen that shows a card on the large page.</summary>
public abstract class BoardCardUI : BoardStepUI
{
    [FromLayout] private readonly CardPage m_page = null!;

    protected CardPage Page => m_page;

    protected void ShowCard(LocalizationText kind, CardTemplate? card) =>
        m_page.Show(kind, card?.Appearance?.SpriteTID ?? tid.NULL, card?.Appearance?.Name, card?.Appearance?.Desc);
}
