using static MORV.Shared.AdventureMapSettings;

namespace MORV.Client;

/// <summary>The table of the map: a token for each place, the paths between them, the player's figure, and the camera over it.</summary>
public sealed partial class AdventureMapAppearanceVisual : AppearanceVisual
{
    private readonly LitTable m_table = null!;
    private readonly BaseCamera m_camera = null!;
    private readonly SceneObject m_player = null!;
    private readonly Vector3 m_lampMiddle;
    private readonly float m_lampReach = 1;

    /// <summary>In the order of the map's nodes.</summary>
    private readonly List<AdventureMapTokenApperanceVisual> m_mapTokens = [];

    /// <summary>In place of a hero, if the player's token is something else.</summary>
    private SceneObject? m_playerPiece;

    private MapMode m_mapMode;
    private bool m_cameraInitialized;

    static AdventureMapAppearanceVisual() => AppStatics.OnReset(() =>
        (AdventureMapCampaignCameraPosition, AdventureMapJourneyCameraPosition) = (null, null));

    /// <summary>Where the camera was when the map was last left; null: it hasn't been open.</summary>
    public static Vector3? AdventureMapCampaignCameraPosition { get; set; }

    public static Vector3? AdventureMapJourneyCameraPosition { get; set; }

    public BaseCamera Camera => m_camera;

    public IReadOnlyList<AdventureMapTokenApperanceVisual> Tokens => m_mapTokens;

    private static AdventureMapSettings Settings => Session.AdventureMapSettings;

    public void Initialize(AdventureMapSettings settings, MapMode mode)
    {
        (m_mapMode, m_cancelDist) = (mode, settings.CancelSelectionDist);
        if (!m_cameraInitialized)
        {
            m_cameraInitialized = true;
            m_table.Aim(m_lampMiddle, m_lampReach);
            m_camera.InitializeCamera();
            m_camera.LimitToPresentView();
            CreatePlayerFigure();
        }

        CreateMapTokens(settings, mode);
    }

    public override void Deinit()
    {
        if (GameManager.ShuttingDown)
            return;
        if (m_mapMode == MapMode.Campaign)
            AdventureMapCampaignCameraPosition = m_camera.GetCameraMoveAnchorPosition();
        else
            AdventureMapJourneyCameraPosition = m_camera.GetCameraMoveAnchorPosition();
        DestroyMapTokens();
        RemovePlayerFigure();
        base.Deinit();
        (m_mapMode, m_cameraInitialized) = (MapMode.Campaign, false);
    }

    /// <summary>Null also for a board that isn't on the map.</summary>
    public AdventureMapTokenApperanceVisual? GetToken(int boardTID) => m_mapTokens.Find(token => token.MapNode?.ContainsBoard(boardTID) == true);

    public AdventureMapTokenApperanceVisual? GetToken(LevelInfo? level) =>
        level is null ? null : m_mapTokens.Find(token => token.MapNode?.m_levels.Contains(level) == true);

    /// <summary>The place before this one, in the present mode. The ends meet.</summary>
    public LevelInfo? GetPredecessorForBoard(LevelInfo? level) => GetNeighbour(level, -1);

    public LevelInfo? GetSuccessorForBoard(LevelInfo? level) => GetNeighbour(level, 1);

    /// <summary>On a journey: the place after the last that has its star. The number of places when all have theirs; -1: the mode is closed.</summary>
    public int FindHighestUnlockedBoardIndex(MapMode mode)
    {
        var nodes = Settings.m_mapNodes;
        var completed = nodes.FindLastIndex(node => node.IsLevelCompleted(Session, mode));
        return completed != -1 || nodes.Count == 0 || nodes[0].IsModeUnlocked(Session, mode) ? completed + 1 : -1;
    }

    /// <summary>While that place is closed, the journey under way stays lit, or those that are open and have no star yet.</summary>
    public void HighlightCurrentBoardToken()
    {
        var current = FindHighestUnlockedBoardIndex(m_mapMode);
        if (m_mapMode == MapMode.Campaign || m_mapTokens.ElementAtOrDefault(current) is not { NodeUI.IsLocked: false })
            return;
        foreach (var (index, token) in m_mapTokens.Index())
            token.ShowHighlightFX(index == current);
    }

    /// <summary>The place whose inspector is open has its tag lit.</summary>
    /// <param name="level">Null: none is open.</param>
    public void ShowChosen(LevelInfo? level)
    {
        var chosen = GetToken(level);
        foreach (var token in m_mapTokens)
            token.NodeUI?.SetChosen(token == chosen);
    }

    /// <summary>The journey under way, else the first open place without a star, else the last open one; null: all lie folded.</summary>
    public AdventureMapTokenApperanceVisual? FindCurrentToken() =>
        m_mapTokens.Find(token => token.NodeUI?.BoardTID == Session.BoardSaveData.CurrentJourneyBoard)
            ?? m_mapTokens.Find(token => token.NodeUI is { IsLocked: false, IsEverCompleted: false })
            ?? m_mapTokens.FindLast(token => token.NodeUI is { IsLocked: false });

    public void StandPlayerOnCurrentToken()
    {
        var current = FindCurrentToken();
        m_player.IsActive = current is not null;
        if (current is not null)
            m_player.Position = current.Owner.Position;
    }

    protected override void OnActivated()
    {
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), OnTouchDown);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), OnTouchUp);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchMovedEvent), OnTouchMove);
    }

    protected override void OnDeactivated()
    {
        // Whoever leaves the map early comes to a hub that waits for no star.
        if (m_animationRunning)
            AdventureMapUI.ForgetCompletedBoard();
        m_animationRunning = false;
        AdventureMapUI.SetOverlay(false);
    }

    /// <summary>As the token on a board: a hero, or one of the other figures.</summary>
    private void CreatePlayerFigure()
    {
        var place = m_player.Children[0];
        switch (Session.Loader.LoadAsset<TemplateObject>(Session.BoardTokenModelTID))
        {
            case CombatantTemplate hero:
                PaperFigure.AddStatic(place, AssetFactory.Instance.FindAssetPath(hero.Appearance?.SpriteTID ?? tid.NULL) ?? "");
                break;
            case PlayerCustomizationOptionTemplate option:
                m_playerPiece = GameObjectPool.GetFromPool(option.Appearance?.VisualTID ?? tid.NULL, place);
                m_playerPiece?.ResetPlacement();
                m_playerPiece?.IsActive = true;
                break;
        }
    }

    private void RemovePlayerFigure()
    {
        m_player.All<PaperFigure>(inactiveToo: true).ForEach(figure => figure.Owner.Destroy());
        GameObjectPool.ReleaseToPool(m_playerPiece);
        m_playerPiece = null;
    }

    private LevelInfo? GetNeighbour(LevelInfo? level, int step)
    {
        var nodes = Settings.m_mapNodes;
        var index = level is null ? -1 : nodes.FindIndex(node => node.m_levels.Contains(level));
        return index == -1 ? null : nodes[(index + step + nodes.Count) % nodes.Count].GetLevelInfo((int)m_mapMode);
    }

    /// <summary>When they are there already, they only change to the mode.</summary>
    private void CreateMapTokens(AdventureMapSettings settings, MapMode mode)
    {
        if (m_mapTokens.Count > 0)
        {
            m_mapTokens.ForEach(token => token.UpdateMode(mode));
            StandPlayerOnCurrentToken();
            return;
        }

        var first = mode == MapMode.Campaign ? null : settings.m_mapNodes.LastOrDefault();
        foreach (var node in settings.m_mapNodes)
            CreateMapNode(node, m_mapTokens.Count == 0 ? first : settings.m_mapNodes[m_mapTokens.Count - 1], mode);
        foreach (var (token, next) in m_mapTokens.Zip(m_mapTokens.Skip(1)))
            token.LayPath(next.Owner.Position);
        ShowChosen(null);
        StandPlayerOnCurrentToken();
        StartRoutine(PlayAnyAnimationSequences());
    }

    private void CreateMapNode(MapNode node, MapNode? predecessor, MapMode mode)
    {
        if (GetNodeNamed(node.AttachPointName) is not { } place
            || GameObjectPool.GetFromPool<AdventureMapTokenApperanceVisual>(node.VisualTID, place) is not { } token)
            return;

        token.Owner.ResetPlacement();
        token.Owner.IsActive = true;
        token.Initialize(node, predecessor, m_camera, mode, m_mapTokens.Count);
        m_mapTokens.Add(token);
    }

    private void DestroyMapTokens()
    {
        m_mapTokens.ForEach(token => token.Deinit());
        m_mapTokens.Clear();
    }
}
