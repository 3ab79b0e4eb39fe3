using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Client;

/// <summary>One notice on the bounty board: who is wanted, where, and for what reward.</summary>
public sealed class BountyBoardHomeUIEntry : Component
{
    [FromLayout] private readonly SceneObject m_paper = null!;
    [FromLayout] private readonly FoePicture m_portrait = null!;
    [FromLayout] private readonly Label m_name = null!;
    [FromLayout] private readonly Label m_place = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly List<SceneObject> m_wantedAnchor = [], m_capturedAnchor = [];

    /// <summary>While it's disabled, a click tells the player how to get more attempts.</summary>
    [FromLayout] private readonly ButtonObjects m_buttonGroup = null!;

    [FromLayout] private readonly TooltipArea m_noTriesTooltip = null!;

    /// <summary>The angles in degrees at which the notices hang, used in turn: nobody pins paper up straight.</summary>
    [FromLayout] private readonly List<float> m_tilts = [0];

    private BountySaveData? m_saveData;

    public void Initialize(BountySaveData bounty, int index)
    {
        var board = Session.Loader.Require<BoardTemplate>(bounty.BoardTID);
        var wanted = Session.GetBountyTarget(bounty);
        m_saveData = bounty;
        Owner.Name = $"notice{index + 1}";
        m_paper.LocalAngles = new(0, 0, m_tilts[index % m_tilts.Count]);
        m_portrait.Show(board, wanted);
        m_name.SetText(wanted?.Appearance?.Name);
        m_place.SetText("BOUNTY_LAST_SEEN", MadlibBlock.With("NAME", board.Appearance?.Name));

        var (main, xp) = bounty.GetRewards();
        var isCaught = bounty.State == BountyState.Completed;
        m_rewards.Initialize([main, xp], nameof(BountyBoardHomeUIEntry));
        foreach (var reward in m_rewards.Entries)
            reward.SetCollected(isCaught);
        m_wantedAnchor.ForEach(anchor => anchor.IsActive = !isCaught);
        m_capturedAnchor.ForEach(anchor => anchor.IsActive = isCaught);

        m_buttonGroup.Owner.IsActive = !isCaught;
        m_buttonGroup.SetInteractable(bounty.IsUnderWay || Session.BoardSaveData.BountyBoardData.AttemptsRemaining > 0);
        m_buttonGroup.SetStyle(bounty.IsUnderWay ? "primary" : "secondary");
        m_buttonGroup.SetCaption(bounty.IsUnderWay ? "BOUNTY_HUNT_ON" : "BOUNTY_TAKE");
        m_noTriesTooltip.Text = m_buttonGroup.Interactable ? null : new("BOUNTY_NO_TRIES");
    }

    /// <summary>Goes to the bounty's board. If a refresh has removed the bounty meanwhile, trying again wouldn't help, and isn't offered.</summary>
    public static void EnterBoard(string bountyID) => PlayerDataManager.Instance.EnterBountyBoard(
        bountyID, new AlwaysReloadNetworkErrorHandler(() => EnterBoard(bountyID), PlayerDataResponseStatus.InvalidBountyID), onSuccess: null);

    /// <inheritdoc cref="NotEnoughVipUI.OfferMoreAttempts"/>
    public static bool OfferVipForAttempts() =>
        NotEnoughVipUI.OfferMoreAttempts(VipProgressionCostTemplate.GetNextLevelWithAdditionalBountyBoardAttempts(Session));

    protected override void OnCreated() => m_buttonGroup.Initialize(interactable: OnGoClicked, nonInteractable: OnDisabledClicked);

    private void OnGoClicked() => EnterBoard(m_saveData!.ID);

    private void OnDisabledClicked()
    {
        if (!OfferVipForAttempts())
            m_noTriesTooltip.ShowTooltip();
    }
}
