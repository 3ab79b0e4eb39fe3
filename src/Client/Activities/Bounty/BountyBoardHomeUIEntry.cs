using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Client;

/// <summary>One notice on the bounty board: who is wanted, where, and for what.</summary>
public sealed class BountyBoardHomeUIEntry : Component
{
    private readonly SceneObject m_paper = null!;
    private readonly FoeWindow m_portrait = null!;
    private readonly Label m_name = null!;
    private readonly Label m_place = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;
    private readonly SceneObject m_capturedAnchor = null!;
    private readonly ButtonObjects m_go = null!;
    private readonly TooltipArea m_noTriesTooltip = null!;

    /// <summary>In degrees, for one notice after another: nobody pins paper up straight.</summary>
    private readonly List<float> m_tilts = [0];

    private string m_bountyID = "";

    public void Initialize(BountySaveData bounty, int index)
    {
        var session = GameManager.Session;
        var (board, wanted) = (session.Loader.Require<BoardTemplate>(bounty.m_boardTID), session.GetWanted(bounty));
        (m_bountyID, Owner.Name) = (bounty.m_id, $"notice{index + 1}");
        m_paper.LocalAngles = new(0, 0, m_tilts[index % m_tilts.Count]);
        m_portrait.Show(board, wanted);
        m_name.SetText(wanted?.Appearance?.Name);
        m_place.SetText("BOUNTY_LAST_SEEN", MadlibBlock.With("NAME", board.m_appearance?.Name));
        m_rewards.Initialize(bounty.m_rewards, nameof(BountyBoardHomeUIEntry));

        m_capturedAnchor.IsActive = bounty.m_state == BountyState.Completed;
        m_go.Owner.IsActive = !m_capturedAnchor.IsActive;
        m_go.SetInteractable(bounty.IsUnderWay || session.BoardSaveData.BountyBoardData.m_attemptsRemaining > 0);
        m_noTriesTooltip.Text = m_go.Interactable ? null : new("BOUNTY_NO_TRIES");
        m_go.SetStyle(bounty.IsUnderWay ? "primary" : "secondary");
        m_go.SetCaption(bounty.IsUnderWay ? "BOUNTY_HUNT_ON" : "BOUNTY_TAKE");
    }

    protected override void OnCreated() => m_go.Initialize(interactable: OnGoClicked, nonInteractable: m_noTriesTooltip.ShowTooltip);

    private static void EnterBoard(string bountyID) => PlayerDataManager.Instance.EnterBountyBoard(
        bountyID, new AlwaysReloadNetworkErrorHandler(() => EnterBoard(bountyID)),
        boardTID => GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID))));

    private void OnGoClicked() => EnterBoard(m_bountyID);
}
