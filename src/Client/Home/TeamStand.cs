namespace MORV.Client;

/// <summary>The player's heroes as paper figures on the hub's table, the first in the middle.</summary>
public sealed class TeamStand : Component
{
    /// <summary>In the order in which they are taken; a place's scale is its figure's height.</summary>
    private readonly List<SceneObject> m_places = [];

    /// <summary>For a team that doesn't fit on those: closer together, so that nobody stands behind a note.</summary>
    private readonly List<SceneObject> m_crowdedPlaces = [];

    /// <param name="portraitTIDs">A hero's other pictures lie beside the portrait.</param>
    public void Show(IReadOnlyCollection<int> portraitTIDs)
    {
        Owner.All<PaperFigure>().ForEach(figure => figure.Owner.Destroy());
        var places = portraitTIDs.Count > m_places.Count ? m_crowdedPlaces : m_places;
        foreach (var (place, portrait) in places.Zip(portraitTIDs))
            PaperFigure.Stand(place, AssetFactory.Instance.FindAssetPath(portrait) ?? "");
    }
}
