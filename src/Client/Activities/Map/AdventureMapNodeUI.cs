namespace MORV.Client;

/// <summary>The paper tag of a place on the map, with its number, name and star. It also folds and unfolds the place.</summary>
public sealed class AdventureMapNodeUI : AttachedToWorldObjectUI, IPointerClick
{
    private readonly Image m_tag = null!;
    private readonly Image m_disc = null!;
    private readonly Label m_number = null!;
    private readonly Label m_boardName = null!;
    private readonly SceneObject m_chosen = null!;
    private readonly SceneObject m_star = null!;
    private readonly SceneObject m_newStar = null!;
    private readonly Box m_reach = null!;
    private readonly float m_unfoldSeconds, m_stampSeconds;

    private AdventureMapTokenApperanceVisual? m_token;
    private Action? m_onClicked;

    public int BoardTID { get; private set; }
    public bool IsLocked { get; private set; }
    public bool IsEverCompleted { get; private set; }

    /// <summary>It is open, and still lies folded until the player has seen why.</summary>
    public bool IsUnlockPending { get; private set; }

    protected override bool TakesClicks => true;

    public void Initialize(AdventureMapTokenApperanceVisual token, BaseCamera camera, int nodeIndex, Action onClicked)
    {
        Init(token, token.TagOffset, camera);
        (m_token, m_onClicked, Owner.Name) = (token, onClicked, $"place{nodeIndex + 1}");
        m_number.SetNumber(nodeIndex + 1);
    }

    /// <param name="withheldTID">A board whose completion isn't shown yet; 0: none.</param>
    public void UpdateMode(AdventureMapSettings.LevelInfo level, int withheldTID)
    {
        var session = GameManager.Session;
        BoardTID = level.m_boardTID;
        IsUnlockPending = level.IsUnlocked(session) && level.m_requiredBoardCompleteTIDs.Contains(withheldTID);
        IsEverCompleted = BoardTID != withheldTID && session.WasStoryEverCompletedForBoard(BoardTID);
        m_boardName.SetText(session.Loader.Require<BoardTemplate>(BoardTID).m_appearance?.Name);
        (m_star.IsActive, m_newStar.IsActive) = (IsEverCompleted, false);
        m_token!.ShowPath(IsEverCompleted);
        SetLocked(IsUnlockPending || !level.IsUnlocked(session));
    }

    public void SetChosen(bool isChosen)
    {
        m_chosen.IsActive = isChosen;
        m_disc.Color = Theme.Color(isChosen ? "danger" : IsLocked ? "walnutLine" : "brassDeep");
        m_boardName.Color = Theme.Color(IsLocked && !isChosen ? "creamSoft" : "ink");
    }

    public IEnumerator NewStarsAnimationCR()
    {
        (IsEverCompleted, m_newStar.IsActive) = (true, true);
        yield return Wait.Seconds(m_stampSeconds);
        AudioManager.PlaySound("star");
        m_token!.ShowPath(true);
    }

    public IEnumerator UnlockAnimationCR()
    {
        IsUnlockPending = false;
        SetLocked(false);
        AudioManager.PlaySound("unfold");
        yield return m_token!.Unfold(m_unfoldSeconds);
    }

    public void OnPointerClick(PointerEvent e)
    {
        AudioManager.PlaySound("select");
        m_onClicked?.Invoke();
    }

    private void SetLocked(bool isLocked)
    {
        IsLocked = isLocked;
        m_token!.SetFolded(isLocked);
        Init(m_token, m_token.TagOffset, Camera);
        m_tag.Style = isLocked ? "chip" : "sheet";
        m_boardName.FontSize = isLocked ? 15 : 16;
        SetChosen(m_chosen.IsActive);

        // A click on the place counts as one on its tag.
        m_reach.AnchoredPosition = new(0, isLocked ? 0 : m_reach.Area.Height * 0.4f);
    }
}
