using System.Reflection;

namespace MORV.Client;

// The pop-ups that greet the player at home, and the methods that queue pop-ups.
public sealed partial class HomeUI
{
    private static readonly Dictionary<PopUpRank, Type> sm_popUps =
        ReflectionFile.LoadTypes(nameof(PopUpRank), static type => type.IsDefined(typeof(ShownAtHomeAttribute)))
            .ToDictionary(static type => type.GetCustomAttribute<ShownAtHomeAttribute>()!.Rank);

    /// <summary>Blocks all clicks on the hub until the player may use it.</summary>
    [FromLayout] private readonly SceneObject m_blockerAnchor = null!;

    [FromLayout, TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_dailyRewardsRequirementListTID;

    /// <summary>Whether the hub is still blocked although no pop-up is open, so that the player can't do anything.</summary>
    public bool IsBetweenPopUps => m_blockerAnchor.IsActiveInScene && !PopUpQueue.IsCovered;

    /// <summary>Whether a pop-up may still open by itself, and none is open yet.</summary>
    public bool IsPopUpAhead => m_blockerAnchor.IsActiveInScene && !UIManager.Instance.IsAnyPageOpen;

    /// <summary>At home, queues a pop-up that opens as soon as the player has nothing else open. Elsewhere, opens it at once.</summary>
    /// <param name="pushToFront">Whether it opens before everything else in the queue.</param>
    public static void QueueOrOpenPopUp(Action? openPopUpAction, bool pushToFront = false)
    {
        if (openPopUpAction is null)
            return;

        // A change of phase closes all pages, so one that opened now would never be seen.
        var isLeaving = GameManager.HasInstance && GameManager.Instance.NextGamePhase is not null;
        if (UIManager.Instance.IsOpen<HomeUI>() || isLeaving)
            PopUpQueue.Instance.Add(pushToFront ? PopUpRank.First : PopUpRank.Last, new SimplePopUp(openPopUpAction));
        else
            openPopUpAction();
    }

    public void OnSeasonCompletePending() => QueuePopUp(PopUpRank.SeasonRewards);

    public void OnTournamentRewardsPending() => QueuePopUp(PopUpRank.TournamentRewards);

    public void ShowFullScreenBlocker() => m_blockerAnchor.IsActive = true;

    public void HideFullScreenBlocker() => m_blockerAnchor.IsActive = false;

    [PublicAPI]
    public void TryShowRateTheGame() => TryShow(PopUpRank.RateTheGame);

    public void TryShowDailyReward()
    {
        if (!ITutorialService.IsTeaching && RequirementsHelper.TestRequirement(m_dailyRewardsRequirementListTID, new EventParticipant(Session))
            && MORVDailyRewardsManager.Instance?.RewardAvailable == true)
            DailyRewardsUI.OpenUI();
    }

    [PublicAPI]
    public void TryShowPvPSeasonRewards() => TryShow(PopUpRank.SeasonRewards);

    [PublicAPI]
    public void TryShowTournamentRewards() => TryShow(PopUpRank.TournamentRewards);

    /// <summary>Shows the offers that the player hasn't seen yet.</summary>
    [PublicAPI]
    public void WaitForDMOffers() => TryShow(PopUpRank.Offers);

    [PublicAPI]
    public void TryShowBreakingNews() => TryShow(PopUpRank.News);

    [PublicAPI]
    public void CheckForCurrencyConversion() => TryShow(PopUpRank.CurrencyConversion);

    /// <summary>Queues everything that may be due when the player comes home, unless a tutorial is running.</summary>
    public void QueuePopUps()
    {
        if (ITutorialService.IsTeaching)
            return;
        foreach (var popUp in sm_popUps.Keys)
            QueuePopUp(popUp);
        PopUpQueue.Instance.Arrive();
    }

    private static void QueuePopUp(PopUpRank popUp) => PopUpQueue.Instance.Add(popUp, Make(popUp));

    private static void TryShow(PopUpRank popUp)
    {
        if (Make(popUp) is { IsDue: true } due)
            due.TryShow();
    }

    private static IPopUp Make(PopUpRank popUp) => (IPopUp)Activator.CreateInstance(sm_popUps[popUp])!;

    /// <summary>Clears the queue when there is no connection at all, because every pop-up in it needs the service.</summary>
    private void OnReachabilityStatusChanged(ReachabilityStatus status)
    {
        if (status == ReachabilityStatus.No_Connection)
            PopUpQueue.Instance.Clear();
    }
}
