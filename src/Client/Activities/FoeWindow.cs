namespace MORV.Client;

/// <summary>A picture of a place, cut to its box, with whoever waits there standing in front of it.</summary>
public sealed class FoeWindow : Component
{
    private readonly Image m_place = null!;
    private readonly Image m_figure = null!;

    /// <param name="isKnown">False: dusk lies over the place, and the figure is only a shadow.</param>
    public void Show(BoardTemplate board, CombatantTemplate? foe, bool isKnown = true)
    {
        m_place.ApplySprite(board.m_appearance?.SpriteTID ?? tid.NULL);
        m_place.Color = isKnown ? Skin.White : Theme.Color("creamFaint").Mix(Theme.Color("night"), 0.3f);

        // A fighter's other pictures lie beside its portrait.
        var portrait = AssetFactory.Instance.FindAssetPath(foe?.Appearance?.SpriteTID ?? tid.NULL);
        m_figure.Sprite = portrait is null ? null : AssetFactory.Instance.LoadAsset<Sprite>($"{portrait}/figure");
        m_figure.Owner.IsActive = m_figure.Sprite is not null;
        m_figure.Color = isKnown ? Skin.White : Theme.Color("night");
    }
}
