namespace MORV.Tests;

public sealed class CustomizationTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    /// <summary>Somebody with heroes, frames and bases to choose from.</summary>
    internal static void MakeDresser(Call call)
    {
        string[] owned = ["HERO-YSK", "HERO-BODO", "HERO-HRODA", "HERO-PIP", "HERO-SKERRY", "LOOK-BASE-BISCUIT", "LOOK-EFFECT-MOTHS"];
        call.Changes.Grant(owned.Select(sku => new SKUAmount($"ZL-MORV2-{sku}", 1)), Roster.SOURCE);
    }
}
