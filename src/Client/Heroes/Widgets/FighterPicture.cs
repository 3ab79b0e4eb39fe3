namespace MORV.Client;

/// <summary>A hero or an enemy by name and picture. Each has several pictures, which lie below its portrait.</summary>
public sealed class FighterPicture : AppearanceVisualPanel
{
    private readonly string m_pictureName = "card";

    private AppearanceComponent? m_appearance;

    /// <summary>Of a figure on its foot.</summary>
    public float Scale { set => m_icon?.Owner.LocalScale = new(value, value, 1); }

    public float NameSize { set => m_nameText?.MostSize = value; }

    /// <summary>How far a figure of full size stands out to both sides of its foot.</summary>
    public (float Left, float Right) Reach =>
        FigureRow.MeasureReach(AssetFactory.Instance.FindAssetPath(m_appearance?.SpriteTID ?? tid.NULL), m_icon?.Owner.Box?.SizeDelta.X);

    protected override int GetSpriteTID(AppearanceComponent? appearance)
    {
        m_appearance = appearance;
        return appearance.PictureTID(m_pictureName);
    }
}
