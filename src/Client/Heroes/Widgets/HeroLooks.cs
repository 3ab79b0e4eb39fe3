namespace MORV.Client;

/// <summary>What screens look up about a hero or an enemy in order to show it.</summary>
public static class HeroLooks
{
    /// <param name="picture">Such as "card" or "figure": they lie below its portrait.</param>
    public static int PictureTID(this CombatantTemplate hero, string picture) =>
        AssetFactory.Instance.FindID($"{AssetFactory.Instance.FindAssetPath(hero.GetAvatarSpriteTID())}/{picture}");

    public static DescriptorTemplate? Element(this CombatantTemplate hero) => GameManager.Session.Loader
        .LoadAsset<DescriptorTemplate>(GameManager.Session.GameSettings.GetElementDescriptor(hero.DescriptorTIDs));
}
