namespace MORV.Client;

/// <summary>The guild's landing map on the table, with the portals to its three events and other objects that can be clicked.</summary>
public sealed class GuildLandingMapAppearanceVisual : AppearanceVisual
{
    /// <summary>All layers except the one that ignores rays.</summary>
    private const int PICKED_LAYERS = -5;

    [FromLayout] private readonly LitTable m_table = null!;
    [FromLayout] private readonly BaseCamera? m_camera;
    [FromLayout] private readonly int m_guildBossPortalTID, m_zigguratPortalTID, m_defaultGuildEventPortalTID;
    [FromLayout] private readonly SceneObject? m_guildBossPortalParent, m_zigguratPortalParent, m_guildEventPortalParent;

    /// <summary>Points on the portals, over which a screen can place its widgets.</summary>
    [FromLayout] private readonly SceneObject? m_guildBossPortalAnchor, m_zigguratPortalAnchor;

    [FromLayout] private readonly SceneObject? m_lightVFXAnchor, m_directionalLightAnchor;
    [FromLayout] private readonly Vector3 m_lampMiddle;
    [FromLayout] private readonly float m_lampReach = 1;

    private GuildActivityPortalAppearanceVisual? m_guildBossPortal, m_zigguratPortal, m_guildEventPortal;
    private GuildLandingMapDisplay? m_parent;

    public BaseCamera? Camera => m_camera;

    private static IGuildEvents? Events => CoreManagers.FindManager<IGuildEvents>();

    public void Initialize(GuildLandingMapDisplay parent)
    {
        m_parent = parent;
        InputSystem.TouchDownEvent += OnTouchDown;
        InputSystem.TouchUpEvent += OnTouchUp;
        InputSystem.TouchMovedEvent += OnTouchMoved;
        m_table.Aim(m_lampMiddle, m_lampReach);
        Refresh();
    }

    public void Refresh()
    {
        DestroyPortals();
        CreatePortals();
    }

    public override void Deinit()
    {
        if (GameManager.ShuttingDown)
            return;
        InputSystem.TouchDownEvent -= OnTouchDown;
        InputSystem.TouchUpEvent -= OnTouchUp;
        InputSystem.TouchMovedEvent -= OnTouchMoved;
        DestroyPortals();
        base.Deinit();
    }

    public Vector2 GetZigguratPortalScreenLocation(Box? canvasRect) => PlaceOnCanvas(m_zigguratPortalAnchor, canvasRect);

    public Vector2 GetGuildBossPortalScreenLocation(Box? canvasRect) => PlaceOnCanvas(m_guildBossPortalAnchor, canvasRect);

    public Vector2 GetRightPortalScreenLocation(Box? canvasRect) => default;

    /// <summary>Places a widget over the whole figure of the ziggurat, except its base.</summary>
    public void CoverZiggurat(SceneObject widget) =>
        widget.AttachToTarget(m_zigguratPortal?.Owner.GetBelow<PaperFigure>()?.Models.FirstOrDefault()?.Owner, AttachMode.BOUNDS_FILL);

    public void SetZigguratPortalOpen(bool open) => m_zigguratPortal?.SetClosed(!open);

    public bool IsGuildBossClosed() => Events is null || Session.GuildSettings.GuildBossFightCost is not { } cost || !Session.CanSpendAmount(cost);

    public bool IsZigguratClosed() => Events is not { HasZiggurat: true, IsZigguratActive: true };

    public bool IsGuildEventClosed() => true;

    public int SelectGuildEventPortalTID() => m_defaultGuildEventPortalTID;

    // Called when the objects on the map are clicked.
    [FromLayout]
    public void OnZigguratClicked() => m_parent?.OpenZiggurat();

    [FromLayout]
    public void OnGuildBossClicked() => m_parent?.OpenGuildBoss();

    // For objects whose feature doesn't exist yet.
    [FromLayout]
    public void OnSpecialEventClicked() => GuildLandingMapDisplay.ShowComingSoon();

    [FromLayout]
    public void OnGuildMarketClicked() => GuildLandingMapDisplay.ShowComingSoon();

    [FromLayout]
    public void OnChestClicked() => GuildLandingMapDisplay.ShowComingSoon();

    protected override void OnActivated()
    {
        if (Events is { } events)
            Listen(events, nameof(IGuildEvents.OnZigguratActivityUpdated), OnZigguratActivityUpdated);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), OnCurrencyCacheUpdated);
        Listen(typeof(CharacterLibraryUI), nameof(CharacterLibraryUI.OnLibraryEnabled), OnLibraryEnabled);
    }

    protected override void OnDeactivated() => DestroyPortals();

    private Vector2 PlaceOnCanvas(SceneObject? anchor, Box? canvasRect) =>
        anchor is null || m_camera is null ? default : m_camera.WorldToCanvas(anchor.Position, canvasRect);

    private void CreatePortals()
    {
        m_guildBossPortal = CreatePortal(m_guildBossPortalTID, m_guildBossPortalParent, IsGuildBossClosed());
        m_zigguratPortal = CreatePortal(m_zigguratPortalTID, m_zigguratPortalParent, IsZigguratClosed());
        m_guildEventPortal = CreatePortal(SelectGuildEventPortalTID(), m_guildEventPortalParent, IsGuildEventClosed());
    }

    private GuildActivityPortalAppearanceVisual? CreatePortal(int portalTID, SceneObject? parent, bool isClosed)
    {
        var portal = GameObjectPool.GetFromPool<GuildActivityPortalAppearanceVisual>(portalTID, parent ?? Owner);
        portal?.Owner.IsActive = true;
        portal?.SetClosed(isClosed);
        return portal;
    }

    private void DestroyPortals()
    {
        GameObjectPool.ReleaseToPool(m_guildBossPortal);
        GameObjectPool.ReleaseToPool(m_zigguratPortal);
        GameObjectPool.ReleaseToPool(m_guildEventPortal);
        m_guildBossPortal = m_zigguratPortal = m_guildEventPortal = null;
    }

    private void OnTouchDown(int touchID, Vector2 position)
    {
    }

    private void OnTouchMoved(int touchID, Vector2 position)
    {
    }

    private void OnTouchUp(int touchID, Vector2 position) => m_camera?.PickObjectsAtPoint(
        position, hit => hit.Collider.Owner.Get<GuildLandingMapSceneryObjectAppearanceVisual>()?.OnClick(), PICKED_LAYERS, rejectIfPanning: false);

    private void OnZigguratActivityUpdated() => SetZigguratPortalOpen(!IsZigguratClosed());

    /// <summary>The player may have gained or spent a key to the boss.</summary>
    private void OnCurrencyCacheUpdated() => m_guildBossPortal?.SetClosed(IsGuildBossClosed());

    /// <summary>Switches this map's lights off while the heroes' screen is open, because that has its own.</summary>
    private void OnLibraryEnabled(bool show)
    {
        m_lightVFXAnchor?.IsActive = !show;
        m_directionalLightAnchor?.IsActive = !show;
    }
}
