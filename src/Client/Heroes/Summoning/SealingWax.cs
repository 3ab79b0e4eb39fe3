namespace MORV.Client;

/// <summary>Colours an image as the wax of a letter, which tells how great the best hero inside is.</summary>
public sealed class SealingWax : Component
{
    /// <summary>By the rank that a hero begins with; the last holds for all higher ones.</summary>
    private static readonly string[] sm_waxes = ["danger", "danger", "danger", "rarity.rare", "gold"];

    public static Color ColorOf(int startingRank) => Theme.Color(sm_waxes[Math.Clamp(startingRank, 0, sm_waxes.Length - 1)]);

    public void Initialize(int startingRank)
    {
        var image = Owner.Get<Image>()!;
        image.Color = ColorOf(startingRank) with { A = image.Color.A };
    }
}
