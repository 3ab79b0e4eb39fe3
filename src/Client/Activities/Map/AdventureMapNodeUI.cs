using static MORV.Shared.AdventureMapSettings;

namespace MORV.Client;

/// <summary>The paper tag of a place on the map, with its number and name. Two animators show the player's progress there.</summary>
public sealed class AdventureMapNodeUI : AttachedToWorldObjectUI, IPointerClick
{
    private const string ANIM_LOCKED = "bLocked", ANIM_IS_JOURNEY = "bJourney", ANIM_IS_COMINGSOON = "bComingSoon";
    private const string ANIM_IS_SELECTED = "bSelected", ANIM_IS_COMPLETED = "bComplete";
    private const string ANIM_TRIGGER_UNLOCK = "tUnlock", ANIM_TRIGGER_STAR_GAIN = "tStarGain";
    private const string ANIM_TRIGGER_REVEAL_COMPLETED = "tRevealCompleted";
    private const string ANIM_STAR_SHOWN = "bShowStar", ANIM_STAR_RESET = "tStarReset";
    private const string ANIM_STAR_ON = "bStarOn", ANIM_STAR_REVEAL = "tStarReveal";
    private const int ANIM_LAYER_BASE = 0;

    /// <summary>How many seconds the star is stamped before it flies away.</summary>
    private const float STAR_STAMP_TIME = 0.35f;

    [FromLayout] private readonly Image m_tag = null!, m_disc = null!;
    [FromLayout] private readonly SceneObject m_chosen = null!;

    /// <summary>Labels with the placeholders "NUM" and "NAME".</summary>
    [FromLayout] private readonly List<Label> m_boardNameLabels = [];

    [FromLayout] private readonly Animator m_starAnimator = null!;
    [FromLayout, TemplateIDField] private readonly int m_starTravelFXTID;
    [FromLayout] private readonly float m_starTravelTime;

    /// <summary>If not 0, the tag is also animated for each star of a journey.</summary>
    [FromLayout] private readonly int m_numJourneysCompleted;

    private Animator? m_animator;
    private AdventureMapTokenApperanceVisual? m_token;
    private LevelInfo? m_nodeInfo, m_predecessorInfo;
    private int m_nodeIndex;
    private bool m_starTravelEffectInFlight;

    /// <summary>Raised when the place unfolds.</summary>
    public event Action? OnUnlocked;

    public MapMode MapMode { get; private set; }

    /// <summary>Whether the golden path to the next place is shown.</summary>
    public bool ShowPath { get; private set; }

    public bool IsLocked { get; private set; } = true;

    public bool isCampaign => MapMode == MapMode.Campaign;

    public bool IsEverCompleted { get; private set; }

    public int BoardTID => m_nodeInfo?.BoardTID ?? tid.NULL;

    protected override bool TakesClicks => true;

    /// <param name="predecessor">Null if there is no place before it.</param>
    public void Initialize(
        AdventureMapTokenApperanceVisual visual, Vector3 anchorOffset, BaseCamera camera, LevelInfo? node, LevelInfo? predecessor, MapMode mode,
        int nodeIndex)
    {
        m_token = visual;
        m_nodeIndex = nodeIndex;
        Owner.Name = $"place{nodeIndex + 1}";
        Init(visual, anchorOffset, camera);
        UpdateMode(node, predecessor, mode);
    }

    public void UpdateMode(LevelInfo? node, LevelInfo? predecessor, MapMode mode)
    {
        m_nodeInfo = node;
        m_predecessorInfo = predecessor;
        MapMode = mode;
        var board = IsComingSoon(node) ? null : Session.Loader.LoadAsset<BoardTemplate>(BoardTID);
        m_animator!.SetBool(ANIM_IS_COMINGSOON, board?.Appearance is null);
        if (board?.Appearance is { } appearance)
            SetBoardName(appearance.Name);
        else
            ClearBoardName();
        if (IsComingSoon(node))
            ShowComingSoon();
        else
            ShowProgress(node!);
        SetChosen(m_chosen.IsActive);
    }

    public void SetBoardName(LocalizationText? name)
    {
        foreach (var label in m_boardNameLabels)
        {
            label.SetMadlibArgs("NUM", m_nodeIndex + 1);
            label.SetMadlibArgs("NAME", name);
        }
    }

    public void ClearBoardName() => SetBoardName(null);

    public void SetChosen(bool isChosen)
    {
        m_chosen.IsActive = isChosen;
        m_tag.Style = IsLocked ? "chip" : "sheet";
        m_disc.Color = Theme.Color(isChosen ? "danger" : IsLocked ? "walnutLine" : "brassDeep");
        m_boardNameLabels[^1].Color = Theme.Color(IsLocked && !isChosen ? "creamSoft" : "ink");
    }

    /// <summary>Adjusts the tag's position, because the place has a different height now.</summary>
    public void Reattach(AdventureMapTokenApperanceVisual place)
    {
        if (Camera is not null)
            Init(place, place.TagOffset, Camera);
    }

    /// <summary>Shows the new star of a board that was just completed.</summary>
    public IEnumerator NewStarsAnimationCR()
    {
        AudioManager.PlaySound("star");
        if (isCampaign)
        {
            m_animator!.SetTrigger(ANIM_TRIGGER_REVEAL_COMPLETED);
            m_animator!.SetBool(ANIM_IS_COMPLETED, true);
            yield return Wait.Frame;
            while (IsAnimatorAnimating(m_animator!))
                yield return Wait.Frame;
        }
        else
        {
            if (m_numJourneysCompleted != 0)
                m_animator!.SetTrigger(ANIM_TRIGGER_STAR_GAIN);
            m_animator!.SetBool(ANIM_IS_JOURNEY, true);
            m_starAnimator.SetTrigger(ANIM_STAR_REVEAL);
            yield return Wait.Seconds(STAR_STAMP_TIME);
            SendStar();
            while (m_starTravelEffectInFlight)
                yield return Wait.Frame;
        }

        AdventureMapUI.Current?.ProgressBar.Refresh(0, MapMode);
    }

    public IEnumerator UnlockAnimationCR()
    {
        AudioManager.PlaySound("unfold");
        m_animator!.SetTrigger(ANIM_TRIGGER_UNLOCK);
        m_animator!.SetBool(ANIM_IS_JOURNEY, false);
        yield return Wait.Frame;
        while (IsAnimatorAnimating(m_animator!))
            yield return Wait.Frame;
        IsLocked = false;
        SetChosen(m_chosen.IsActive);
    }

    public void OnPointerClick(PointerEvent e) => m_token?.OpenInspector();

    public static bool IsAnimatorAnimating(Animator animator) =>
        animator.State(ANIM_LAYER_BASE) is { Length: > 0 } state && (state.NormalizedTime < 1 || state.IsChanging);

    [AnimatorEvent]
    public void Animator_SetUnlocked()
    {
        m_animator!.SetBool(ANIM_LOCKED, false);
        OnUnlocked?.Invoke();
    }

    protected override void OnCreated() => m_animator = Owner.Get<Animator>();

    protected override void OnDeactivated()
    {
        m_starTravelEffectInFlight = false;
        IsLocked = true;
        OnUnlocked = null;
    }

    /// <summary>Whether nothing can be played there yet.</summary>
    private bool IsComingSoon(LevelInfo? node) => node?.IsValid() != true || (isCampaign && !node.IsCampaign(Session));

    private void ShowComingSoon()
    {
        ShowPath = false;
        IsLocked = true;
        IsEverCompleted = false;
        m_animator!.SetBool(ANIM_LOCKED, true);
        m_animator!.SetBool(ANIM_IS_JOURNEY, false);
        m_starAnimator.SetBool(ANIM_STAR_SHOWN, false);
    }

    /// <summary>
    /// Shows the player's progress. What the map is about to animate, such as the star of a newly completed board, is left out. If that board
    /// has unlocked this place, also makes it the one that the map unfolds.
    /// </summary>
    private void ShowProgress(LevelInfo node)
    {
        var completedTID = AdventureMapUI.AdventureMapCompletedBoardTID;
        var isUnlocked = node.IsUnlocked(Session);
        var isPending = BoardTID == AdventureMapUI.AdventureMapNewBoardTID;
        if (!isPending && isUnlocked && m_predecessorInfo?.BoardTID == completedTID && node.RequiredBoardCompleteTIDs.Contains(completedTID)
            && completedTID != Session.AdventureMapSettings.GetLastBoardForMode(MapMode))
        {
            AdventureMapUI.AdventureMapNewBoardTID = BoardTID;
            isPending = true;
        }

        IsEverCompleted = node.WasEverCompleted(Session);
        IsLocked = isPending || !isUnlocked;
        var isShown = isPending || BoardTID != completedTID;
        ShowPath = !IsLocked && IsEverCompleted && isShown;

        m_animator!.SetBool(ANIM_LOCKED, IsLocked);
        m_animator!.SetBool(ANIM_IS_SELECTED, isUnlocked && isCampaign);
        m_animator!.SetBool(ANIM_IS_COMPLETED, isCampaign && IsEverCompleted && BoardTID != completedTID);
        m_animator!.SetBool(ANIM_IS_JOURNEY, !isCampaign && isShown);
        m_starAnimator.SetTrigger(ANIM_STAR_RESET);
        m_starAnimator.SetBool(ANIM_STAR_SHOWN, !isCampaign && (isUnlocked || isPending));
        m_starAnimator.SetBool(ANIM_STAR_ON, IsEverCompleted && BoardTID != completedTID);
    }

    private void SendStar()
    {
        var star = m_starAnimator.Owner;
        var flight = TravelEffect.CreateEffect(
            m_starTravelFXTID, new TravelStyle(), star, star.Position, AdventureMapUI.Current?.StarTarget, m_starTravelTime,
            _ => m_starTravelEffectInFlight = false);

        // Don't wait if the effect couldn't be created.
        m_starTravelEffectInFlight = flight is not null;
    }
}
