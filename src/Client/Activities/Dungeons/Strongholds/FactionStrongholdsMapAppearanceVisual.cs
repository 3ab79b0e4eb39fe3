namespace MORV.Client;

/// <summary>The table of the strongholds: before each door stands somebody of its faction.</summary>
public sealed class FactionStrongholdsMapAppearanceVisual : Component
{
    private readonly List<SceneObject> m_places = [];

    /// <summary>Who stands there, in the order of the places.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_hostTIDs = [];

    protected override void OnCreated()
    {
        foreach (var (place, host) in m_places.Zip(m_hostTIDs))
        {
            var portrait = Session.Loader.LoadAsset<CombatantTemplate>(host)?.Appearance?.SpriteTID ?? tid.NULL;
            PaperFigure.Stand(place, AssetFactory.Instance.FindAssetPath(portrait) ?? "");
        }
    }
}
