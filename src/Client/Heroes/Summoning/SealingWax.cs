namespace MORV.Client;

/// <summary>Colours an image like the wax on a scroll, which shows the rank of the best hero in it.</summary>
public sealed class SealingWax : Component
{
    /// <summary>By a hero's starting rank. The last colour is used for all higher ranks.</summary>
    private static readonly string[] sm_waxes = ["danger", "danger", "danger", "rarity.rare", "gold"];

    public static Color ColorOf(int startingRank) => Theme.Color(sm_waxes[Math.Clamp(startingRank, 0, sm_waxes.Length - 1)]);

    public void Initialize(int startingRank)
    {
        var image = Owner.Get<Image>()!;
        image.Color = ColorOf(startingRank) with { A = image.Color.A };
    }
}
