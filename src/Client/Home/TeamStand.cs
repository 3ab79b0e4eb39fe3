namespace MORV.Client;

/// <summary>Shows the player's heroes as paper figures on the hub's table, with the first one in the middle.</summary>
public sealed class TeamStand : Component
{
    /// <summary>The places, in the order in which they are filled. A place's scale is the height of a figure that has enough room.</summary>
    [FromLayout] private readonly List<SceneObject> m_places = [];

    /// <summary>Places for a team too large for the others. They are closer together, so that nobody is hidden behind a note.</summary>
    [FromLayout] private readonly List<SceneObject> m_crowdedPlaces = [];

    /// <param name="portraitTIDs">The portraits of the heroes. Their other pictures are stored below these.</param>
    public void Show(IReadOnlyCollection<int> portraitTIDs)
    {
        Owner.All<PaperFigure>().ForEach(figure => figure.Owner.Destroy());
        var places = portraitTIDs.Count > m_places.Count ? m_crowdedPlaces : m_places;
        var team = places.Zip(portraitTIDs, (place, portrait) => (Place: place, Figure: AssetFactory.Instance.FindAssetPath(portrait) ?? "")).ToList();
        var scale = FigureRow.GetScale([.. team.OrderBy(hero => hero.Place.LocalPosition.X).Select(hero => (hero.Place.LocalPosition.X, GetReach(hero)))]);
        foreach (var (place, figure) in team)
            PaperFigure.AddStatic(place, figure, scale);
    }

    private static (float Left, float Right) GetReach((SceneObject Place, string Figure) hero)
    {
        var (left, right) = FigureRow.MeasureReach(hero.Figure);
        return (left * hero.Place.LocalScale.X, right * hero.Place.LocalScale.X);
    }
}
