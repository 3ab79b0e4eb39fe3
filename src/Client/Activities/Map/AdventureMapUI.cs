namespace MORV.Client;

/// <summary>All boards on one table, as the story or as journeys of three kinds. The chosen one tells what waits there.</summary>
public sealed class AdventureMapUI : Component, IHomeMap
{
    private readonly EntryListElement m_tags = null!;
    private readonly List<Label> m_modeTexts = [];
    private readonly Box m_modeMarker = null!;
    private readonly SegmentedProgressBar m_progressBar = null!;
    private readonly AdventureMapNodeInspectorUI m_campaignInspector = null!;
    private readonly JourneyMapNodeInspectorUI m_journeyInspector = null!;
    private readonly SceneObject m_overlay = null!;
    private readonly int m_nodeUITID;
    private readonly float m_pause;

    private List<AdventureMapNodeUI> m_nodes = [];
    private int m_chosen;

    public MapMode MapMode { get; private set; }

    public SegmentedProgressBar ProgressBar => m_progressBar;

    /// <summary>A board that was just completed is getting its star; the player can only watch.</summary>
    public bool IsAnimationRunning => m_overlay.IsActive;

    private static AdventureMapSettings Settings => Session.AdventureMapSettings;
    private AdventureMapAppearanceVisual Map => Owner.Get<ScreenSet>()!.Set!.Get<AdventureMapAppearanceVisual>()!;

    /// <param name="targetTID">The board to show; 0: where the campaign stands.</param>
    public static AdventureMapUI? OpenUI(int targetTID, MapMode mode = MapMode.Campaign)
    {
        var screen = UIManager.OpenTracked<AdventureMapUI>(MORVUISettings.Instance.m_adventureMapUITID);
        screen?.Init(targetTID == tid.NULL ? Session.CurrentCampaignBoard : targetTID, mode);
        return screen;
    }

    public void CloseMap() => Owner.IsActive = false;

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_activityResourcesState);
        AudioManager.StartMusic("hub");
    }

    protected override void OnDeactivated() => ResourcesUI.PopResourcesState(this);

    private void Init(int targetTID, MapMode mode)
    {
        m_nodes = [.. Map.Tokens.Take(Settings.m_mapNodes.Count).Select((token, index) =>
        {
            var node = m_tags.AddEntry<AdventureMapNodeUI>(m_nodeUITID)!;
            node.Initialize(token, Map.Camera, index, () => Choose(index));
            return node;
        })];

        var completedTID = PlayerDataManager.Instance.TakeCompletedMapBoard() == targetTID ? targetTID : tid.NULL;
        SetMapMode(mode, completedTID);
        Choose(Math.Max(0, m_nodes.FindIndex(node => node.BoardTID == targetTID)));
        m_overlay.IsActive = completedTID != tid.NULL;
        if (IsAnimationRunning)
            StartRoutine(PlayAnimationSequence(m_chosen));
    }

    /// <param name="withheldTID">The map looks as it did before this board was completed.</param>
    private void SetMapMode(MapMode mode, int withheldTID = tid.NULL)
    {
        MapMode = mode;
        foreach (var (index, text) in m_modeTexts.Index())
            text.Color = Theme.Color(index == (int)mode ? "brassLight" : "creamFaint");
        m_modeMarker.AnchoredPosition = m_modeTexts[(int)mode].Owner.Parent!.Box!.AnchoredPosition;

        foreach (var (node, place) in m_nodes.Zip(Settings.m_mapNodes))
            node.UpdateMode(place.m_levels[(int)mode], withheldTID);
        ShowProgress(withheldTID == tid.NULL ? 0 : 1);
    }

    /// <param name="withheldProgress">1 until the star of a board that was just completed is stamped.</param>
    private void ShowProgress(int withheldProgress = 0)
    {
        m_progressBar.Refresh(withheldProgress, MapMode);
        Map.StandPlayerOn(FindCurrentNode());
    }

    /// <summary>The journey under way, else the first open place without a star, else the last open one; -1: all lie folded.</summary>
    private int FindCurrentNode()
    {
        var underWay = m_nodes.FindIndex(node => node.BoardTID == Session.BoardSaveData.m_currentJourneyBoard);
        var next = m_nodes.FindIndex(node => node is { IsLocked: false, IsEverCompleted: false });
        return underWay != -1 ? underWay : next != -1 ? next : m_nodes.FindLastIndex(node => !node.IsLocked);
    }

    private void Choose(int index)
    {
        m_chosen = (index + m_nodes.Count) % m_nodes.Count;
        foreach (var node in m_nodes)
            node.SetChosen(node == m_nodes[m_chosen]);

        var isCampaign = MapMode == MapMode.Campaign;
        (m_campaignInspector.Owner.IsActive, m_journeyInspector.Owner.IsActive) = (isCampaign, !isCampaign);
        MapNodeInspectorUI inspector = isCampaign ? m_campaignInspector : m_journeyInspector;
        inspector.Initialize(m_chosen, MapMode, step => Choose(m_chosen + step));
    }

    /// <summary>The star is stamped, the place that it opens unfolds, and the story goes on there by itself.</summary>
    private IEnumerator PlayAnimationSequence(int completed)
    {
        yield return Wait.Frame;
        yield return LoadingScreen.WaitForClose();
        yield return Wait.Seconds(m_pause / 2);
        yield return m_nodes[completed].NewStarsAnimationCR();
        ShowProgress();
        yield return Wait.Seconds(m_pause);

        if (m_nodes.FindIndex(node => node.IsUnlockPending) is not -1 and var unlocked)
        {
            yield return m_nodes[unlocked].UnlockAnimationCR();
            ShowProgress();
            Choose(unlocked);
            yield return Wait.Seconds(2 * m_pause);
            if (MapMode == MapMode.Campaign)
            {
                GameManager.Instance.SetNextPhase(new BoardGamePhase(new(m_nodes[unlocked].BoardTID)));
                yield break;
            }
        }

        m_overlay.IsActive = false;
    }

    private void OnModeClicked(int mode)
    {
        SetMapMode((MapMode)mode);
        if (MapMode != MapMode.Campaign)
            HomePhase.LastSelectedJourneyMode = MapMode;
        Choose(Math.Max(0, FindCurrentNode()));
    }

    private void OnBackButtonClicked()
    {
        if (!IsAnimationRunning)
            HomePhase.GoToDestination(HomePhase.Destination.None);
    }
}
