namespace MORV.Client;

/// <summary>The model of the strongholds, with a figure before each door. The doors' names are on the panel in front of it.</summary>
public sealed class FactionStrongholdsMapAppearanceVisual : AppearanceVisual
{
    [FromLayout] private readonly List<SceneObject> m_places = [];

    /// <summary>The combatants in front of the doors, in the order of <see cref="m_places"/>.</summary>
    [FromLayout, TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_hostTIDs = [];

    private FactionStrongholdsHomeUI? m_factionStrongholdsHomeUI;

    /// <param name="onCloseMapAndUI">Called on closing, with whether the hub opens again.</param>
    public void Initialize(Action<bool> onCloseMapAndUI)
    {
        m_factionStrongholdsHomeUI = UIManager.OpenTracked<FactionStrongholdsHomeUI>(MORVUISettings.Instance.FactionStrongholdsHomeUITID);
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
