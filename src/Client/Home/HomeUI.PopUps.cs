using System.Reflection;

namespace MORV.Client;

// What greets the player at home, and the ways into the queue of all that comes up by itself.
public sealed partial class HomeUI
{
    private static readonly Dictionary<PopUpRank, Type> sm_popUps =
        ReflectionFile.LoadTypes(nameof(PopUpRank), static type => type.IsDefined(typeof(ShownAtHomeAttribute)))
            .ToDictionary(static type => type.GetCustomAttribute<ShownAtHomeAttribute>()!.Rank);

    /// <summary>Keeps all clicks on the hub until it is the player's.</summary>
    private readonly KeepsPress m_blockerAnchor = null!;

    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_dailyRewardsRequirementListTID;

    /// <summary>Nothing greets a player before: the hub's first lesson takes a moment to begin, and they would lie over it.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_greetingsRequirementListTID;

    /// <summary>The player can't use the hub yet, and has nothing else to do either.</summary>
    public bool IsBetweenPopUps => m_blockerAnchor.IsLive && !PopUpQueue.IsCovered;

    /// <summary>Something may still come up by itself, and nothing has yet.</summary>
    public bool IsPopUpAhead => m_blockerAnchor.IsLive && !UIManager.Instance.IsAnyPageOpen;

    /// <summary>
    /// Shows something when the player comes back to the bare hub, from a page or from elsewhere; at once if they have only just come.
    /// Where there is no hub, it only waits until nothing is open.
    /// </summary>
    /// <param name="pushToFront">Before all that waits there.</param>
    public static void QueueOrOpenPopUp(Action? openPopUpAction, bool pushToFront = false)
    {
        if (openPopUpAction is null)
            return;
        PopUpQueue.Instance.Add(pushToFront ? PopUpRank.First : PopUpRank.Last, new SimplePopUp(openPopUpAction));
        if (!UIManager.Instance.IsOpen<HomeUI>())
            PopUpQueue.Instance.OpenNext();
    }

    /// <summary>For what has come up while the player is at home. Elsewhere it waits for the next time that the hub opens.</summary>
    public static void QueuePopUp(PopUpRank popUp)
    {
        if (UIManager.HasInstance && UIManager.Instance.GetUI<HomeUI>() is { IsLive: true })
            PopUpQueue.Instance.Add(popUp, Make(popUp));
    }

    /// <summary>At once, whatever is open.</summary>
    public static void Show(PopUpRank popUp)
    {
        if (Make(popUp) is { IsDue: true } due)
            due.TryShow();
    }

    public void ShowFullScreenBlocker() => m_blockerAnchor.Owner.IsActive = true;

    public void HideFullScreenBlocker() => m_blockerAnchor.Owner.IsActive = false;

    public void TryShowDailyReward()
    {
        if (!ITutorialService.IsTeaching && RequirementsHelper.TestRequirement(m_dailyRewardsRequirementListTID, new EventParticipant(Session))
            && MORVDailyRewardsManager.Instance?.RewardAvailable == true)
            DailyRewardsUI.OpenUI();
    }

    private static IPopUp Make(PopUpRank popUp) => (IPopUp)Activator.CreateInstance(sm_popUps[popUp])!;

    private void QueuePopUps()
    {
        if (ITutorialService.IsTeaching || !RequirementsHelper.TestRequirement(m_greetingsRequirementListTID, new EventParticipant(Session)))
            return;
        foreach (var popUp in sm_popUps.Keys)
            PopUpQueue.Instance.Add(popUp, Make(popUp));
        PopUpQueue.Instance.Arrive();
    }

    /// <summary>All that waits would need the service.</summary>
    private void OnReachabilityStatusChanged(ReachabilityStatus status)
    {
        if (status == ReachabilityStatus.No_Connection)
            PopUpQueue.Instance.Clear();
    }
}
