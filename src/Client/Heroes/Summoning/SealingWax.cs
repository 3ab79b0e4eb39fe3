namespace MORV.Client;

/// <summary>Colours an image as the wax of a letter, which tells how great the best hero inside is.</summary>
public sealed class SealingWax : Component
{
    /// <summary>By the rank that a hero begins with; the last holds for all higher ones.</summary>
    private readonly List<Color> m_waxes = [];

    /// <returns>The wax.</returns>
    public Color Initialize(IEnumerable<MORVDisplayInfo> contents)
    {
        var wax = m_waxes[Math.Clamp(contents.Select(StartingRank).DefaultIfEmpty().Max(), 0, m_waxes.Count - 1)];
        var image = Owner.Get<Image>()!;
        image.Color = wax with { A = image.Color.A };
        return wax;
    }

    private static int StartingRank(MORVDisplayInfo info) => ProgressionMappingTemplate.CreateStartingProgress(
        info.GetAssociatedCombatant()?.m_progressionMappingTID
            ?? (info.OriginalObject as InventoryItemTemplate)?.m_progressionMappingTID ?? 0,
        Session.Loader).HeroRank;
}
