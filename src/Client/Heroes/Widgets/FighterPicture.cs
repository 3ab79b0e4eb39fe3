namespace MORV.Client;

/// <summary>A hero or an enemy by name and picture. Each has several pictures, which lie below its portrait.</summary>
public sealed class FighterPicture : AppearanceVisualPanel
{
    private readonly string m_pictureName = "card";

    protected override int GetSpriteTID(AppearanceComponent? appearance) => appearance.PictureTID(m_pictureName);
}
