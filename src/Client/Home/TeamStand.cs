namespace MORV.Client;

/// <summary>The player's heroes as paper figures on the hub's table, the first in the middle.</summary>
public sealed class TeamStand : Component
{
    /// <summary>In the order in which they are taken; a place's scale is its figure's height.</summary>
    private readonly List<SceneObject> m_places = [];

    /// <param name="portraitTIDs">A hero's other pictures lie beside the portrait.</param>
    public void Show(IEnumerable<int> portraitTIDs)
    {
        Owner.All<PaperFigure>().ForEach(figure => figure.Owner.Destroy());
        foreach (var (place, portrait) in m_places.Zip(portraitTIDs))
            PaperFigure.Stand(place, AssetFactory.Instance.FindAssetPath(portrait) ?? "");
    }
}
