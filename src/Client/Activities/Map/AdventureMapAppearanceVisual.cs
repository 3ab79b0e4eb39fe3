using static MORV.Shared.AdventureMapSettings;

namespace MORV.Client;

/// <summary>The model of the map: a token for each place, the paths between them, the player's figure, and the camera.</summary>
public sealed partial class AdventureMapAppearanceVisual : AppearanceVisual
{
    [FromLayout] private readonly LitTable m_table = null!;
    [FromLayout] private readonly BaseCamera m_camera = null!;
    [FromLayout] private readonly SceneObject m_player = null!;
    [FromLayout] private readonly Vector3 m_lampMiddle;
    [FromLayout] private readonly float m_lampReach = 1;

    /// <summary>The tokens, in the order of the map's nodes.</summary>
    private readonly List<AdventureMapTokenApperanceVisual> m_mapTokens = [];

    /// <summary>The player's figure, if it isn't a hero.</summary>
    private SceneObject? m_playerPiece;

    private MapMode m_mapMode;
    private bool m_cameraInitialized;

    static AdventureMapAppearanceVisual() => AppStatics.OnReset(() =>
    {
        AdventureMapCampaignCameraPosition = null;
        AdventureMapJourneyCameraPosition = null;
    });

    /// <summary>The camera's position when the map was last closed, or null.</summary>
    public static Vector3? AdventureMapCampaignCameraPosition { get; set; }

    public static Vector3? AdventureMapJourneyCameraPosition { get; set; }

    public BaseCamera Camera => m_camera;

    public IReadOnlyList<AdventureMapTokenApperanceVisual> Tokens => m_mapTokens;

    private static AdventureMapSettings Settings => Session.AdventureMapSettings;

    public void Initialize(AdventureMapSettings settings, MapMode mode)
    {
        m_mapMode = mode;
        m_cancelDist = settings.CancelSelectionDist;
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
        m_mapMode = MapMode.Campaign;
        m_cameraInitialized = false;
    }

    /// <summary>Returns null if the board isn't on the map.</summary>
    public AdventureMapTokenApperanceVisual? GetToken(int boardTID) => m_mapTokens.Find(token => token.MapNode?.ContainsBoard(boardTID) == true);

    public AdventureMapTokenApperanceVisual? GetToken(LevelInfo? level) =>
        level is null ? null : m_mapTokens.Find(token => token.MapNode?.Levels.Contains(level) == true);

    /// <summary>Returns the place before this one in its mode. Before the first comes the last.</summary>
    public LevelInfo? GetPredecessorForBoard(LevelInfo? level) => GetNeighbour(level, -1);

    public LevelInfo? GetSuccessorForBoard(LevelInfo? level) => GetNeighbour(level, 1);

    /// <summary>Returns the index after the last completed place, or -1 if the mode is locked. It can equal the number of places.</summary>
    public int FindHighestUnlockedBoardIndex(MapMode mode)
    {
        var nodes = Settings.m_mapNodes;
        var completed = nodes.FindLastIndex(node => node.IsLevelCompleted(Session, mode));
        return completed != -1 || nodes.Count == 0 || nodes[0].IsModeUnlocked(Session, mode) ? completed + 1 : -1;
    }

    /// <summary>Highlights only the place after the last completed journey. In the story, nothing changes.</summary>
    public void HighlightCurrentBoardToken()
    {
        if (m_mapMode == MapMode.Campaign)
            return;
        var current = FindHighestUnlockedBoardIndex(m_mapMode);
        foreach (var (index, token) in m_mapTokens.Index())
            token.ShowHighlightFX(index == current);
    }

    /// <summary>Highlights the tag of the place whose inspector is open.</summary>
    /// <param name="level">Null if none is open.</param>
    public void ShowChosen(LevelInfo? level)
    {
        var chosen = GetToken(level);
        foreach (var token in m_mapTokens)
            token.NodeUI?.SetChosen(token == chosen);
    }

    /// <summary>Returns the current journey's place, or the first unlocked one without a star, or the last unlocked one, or null.</summary>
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

    /// <summary>Creates the tokens. If they already exist, only switches them to the mode.</summary>
    public void CreateMapTokens(AdventureMapSettings settings, MapMode mode)
    {
        if (m_mapTokens.Count > 0)
        {
            m_mapTokens.ForEach(token => token.UpdateMode(mode));
            StandPlayerOnCurrentToken();
            return;
        }

        var first = mode == MapMode.Campaign ? null : settings.MapNodes.LastOrDefault();
        foreach (var node in settings.MapNodes)
            CreateMapNode(node, m_mapTokens.Count == 0 ? first : settings.MapNodes[m_mapTokens.Count - 1], mode);
        foreach (var (token, next) in m_mapTokens.Zip(m_mapTokens.Skip(1)))
            token.LayPath(next.Owner.Position);
        ShowChosen(null);
        StandPlayerOnCurrentToken();
        StartRoutine(PlayAnyAnimationSequences());
    }

    public void CreateMapNode(MapNode node, MapNode? predecessor, MapMode mode)
    {
        if (GetNodeNamed(node.AttachPointName) is not { } place
            || GameObjectPool.GetFromPool<AdventureMapTokenApperanceVisual>(node.VisualTID, place) is not { } token)
            return;

        token.Owner.ResetPlacement();
        token.Owner.IsActive = true;
        token.Initialize(node, predecessor, m_camera, mode, m_mapTokens.Count);
        m_mapTokens.Add(token);
    }

    public void DestroyMapTokens()
    {
        m_mapTokens.ForEach(token => token.Deinit());
        m_mapTokens.Clear();
    }

    protected override void OnActivated()
    {
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), OnTouchDown);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), OnTouchUp);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchMovedEvent), OnTouchMove);
    }

    protected override void OnDeactivated()
    {
        m_animationRunning = false;
        AdventureMapUI.SetOverlay(false);
    }

    /// <summary>Creates the player's figure with the same look as their token on boards.</summary>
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
        var nodes = Settings.MapNodes;
        var index = level is null ? -1 : nodes.FindIndex(node => node.Levels.Contains(level));
        return index == -1 ? null : nodes[(index + step + nodes.Count) % nodes.Count].GetLevelInfo((int)m_mapMode);
    }
}
