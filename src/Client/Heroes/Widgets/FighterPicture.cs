namespace MORV.Client;

/// <summary>Shows a hero or an enemy by name and picture. Each has several pictures, which are stored below its portrait.</summary>
public sealed class FighterPicture : AppearanceVisualPanel
{
    [FromLayout] private readonly string m_pictureName = "card";

    private AppearanceComponent? m_appearance;

    /// <summary>The scale of the standing figure.</summary>
    public float Scale { set => m_icon?.Owner.LocalScale = new(value, value, 1); }

    public float NameSize { set => m_nameText?.MaxFontSize = value; }

    /// <summary>How far the figure extends to the left and right of its foot at full size.</summary>
    public (float Left, float Right) Reach =>
        FigureRow.MeasureReach(AssetFactory.Instance.FindAssetPath(m_appearance?.SpriteTID ?? tid.NULL), m_icon?.Owner.Box?.SizeDelta.X);

    protected override int GetSpriteTID(AppearanceComponent? appearance)
    {
        m_appearance = appearance;
        return appearance.PictureTID(m_pictureName);
    }
}
