namespace MORV.Client;

/// <summary>A picture of a board, cropped to its box, with the board's enemy in front of it.</summary>
public sealed class FoePicture : Component
{
    [FromLayout] private readonly Image m_place = null!;
    [FromLayout] private readonly Image m_figure = null!;

    /// <param name="isKnown">If false, the place is darkened, and the enemy is only a silhouette.</param>
    public void Show(BoardTemplate board, CombatantTemplate? foe, bool isKnown = true)
    {
        m_place.ApplySprite(board.Appearance?.SpriteTID ?? tid.NULL);
        m_place.Color = isKnown ? Skin.White : Theme.Color("creamFaint").Mix(Theme.Color("night"), 0.3f);

        // The other pictures of a combatant are below the path of its portrait.
        var portrait = AssetFactory.Instance.FindAssetPath(foe?.Appearance?.SpriteTID ?? tid.NULL);
        m_figure.Sprite = portrait is null ? null : AssetFactory.Instance.LoadAsset<Sprite>($"{portrait}/figure");
        m_figure.Owner.IsActive = m_figure.Sprite is not null;
        m_figure.Color = isKnown ? Skin.White : Theme.Color("night");
    }
}
