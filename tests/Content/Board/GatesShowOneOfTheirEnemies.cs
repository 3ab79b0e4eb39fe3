namespace MORV.Tests;

/// <summary>The figure on a gate is one of the foes in its fight.</summary>
public sealed class GatesShowOneOfTheirEnemies : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var loader = new AssetLoader(content);
        foreach (var tile in content.All<TileTemplate>("tiles"))
        {
            if (tile is not { BlockadeDisplay: AnimatedFaceOffDisplayType gate, Function: DeckTileFunction draw })
                continue;
            foreach (var fight in loader.Require<DeckTemplate>(draw.m_deckTID).Cards.Select(card => loader.LoadAsset<EncounterCardTemplate>(card.CardTID)))
            {
                if (fight is not null && !Foes(fight).Any(foe => foe?.Appearance?.VisualTID == gate.m_opponentVisualTID))
                    report.Error(tile, nameof(gate.m_opponentVisualTID), $"no enemy in {fight.name} has this look");
            }
        }

        IEnumerable<CombatantTemplate?> Foes(EncounterCardTemplate fight) => fight.Waves.SelectMany(wave => wave?.Combatants ?? [])
            .OfType<WaveDataCombatant>().Select(foe => loader.LoadAsset<CombatantTemplate>(foe.m_combatantTID));
    }
}
