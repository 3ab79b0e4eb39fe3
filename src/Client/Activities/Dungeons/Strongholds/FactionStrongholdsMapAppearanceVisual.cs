namespace MORV.Client;

/// <summary>The table of the strongholds: before each door stands somebody of its faction. The doors' names hang on the panel in front of it.</summary>
public sealed class FactionStrongholdsMapAppearanceVisual : AppearanceVisual
{
    private readonly List<SceneObject> m_places = [];

    /// <summary>Who stands there, in the order of the places.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_hostTIDs = [];

    private FactionStrongholdsHomeUI? m_factionStrongholdsHomeUI;

    /// <param name="onCloseMapAndUI">With whether the hub comes back.</param>
    public void Initialize(Action<bool> onCloseMapAndUI)
    {
        m_factionStrongholdsHomeUI = UIManager.OpenTracked<FactionStrongholdsHomeUI>(MORVUISettings.Instance.m_factionStrongholdsHomeUITID);
        m_factionStrongholdsHomeUI?.Initialize(onCloseMapAndUI);
    }

    public override void Deinit()
    {
        if (GameManager.ShuttingDown)
            return;
        m_factionStrongholdsHomeUI.OrNone()?.Owner.IsActive = false;
        m_factionStrongholdsHomeUI = null;
        base.Deinit();
    }

    protected override void OnCreated()
    {
        foreach (var (place, host) in m_places.Zip(m_hostTIDs))
        {
            var portrait = Session.Loader.LoadAsset<CombatantTemplate>(host)?.Appearance?.SpriteTID ?? tid.NULL;
            PaperFigure.AddStatic(place, AssetFactory.Instance.FindAssetPath(portrait) ?? "");
        }
    }
}
