using static MORV.Client.LockableHomeButton.LockState;

namespace MORV.Client;

/// <summary>The button of a timed activity. The activity itself decides whether the button is open, not a requirement list.</summary>
public sealed class LockableActivityButton : LockableHomeButton
{
    [FromLayout] private readonly SceneObject? m_storeButtonRoot;
    [FromLayout] private readonly CoreButton? m_go;

    private MORVActivityInstance? m_activity;
    private ActivitySettings.ActivityListEntry? m_activityEntry;
    private ClientActivityTemplate? m_clientActivityTemplate;

    [PublicAPI] public bool ActivityIsActive => m_clientActivityTemplate is not null || m_activity?.IsActive == true;

    public void Initialize(int activityTID)
    {
        if (activityTID != tid.NULL)
            Bind(activityTID, MORVActivityManager.Instance.GetActivity<MORVActivityInstance>(activityTID), null);
    }

    public void Initialize(ClientActivityTemplate? activity)
    {
        if (activity is not null)
            Bind(activity.TID, null, activity);
    }

    /// <summary>Returns the first state that applies.</summary>
    public override LockState GetLockState()
    {
        if (!Session.FeatureFlags.IsFeatureEnabled(m_activityEntry?.FeatureFlag))
            return FeatureDisabled;
        if (m_clientActivityTemplate?.TestSpecialState() == true || HasSpecialLockState(new(Session)))
            return SpecialLockState;
        if (m_clientActivityTemplate?.TestCompleteState() == true)
            return Complete;
        if (HomeUI.ForceUnlockHomeButtons)
            return Unlocked;
        var isOpen = m_activity is not null && m_activityEntry is not null
            ? m_activity.IsActive && m_activityEntry.Enabled
            : m_clientActivityTemplate?.IsLocked() == false;
        return isOpen ? Unlocked : Locked;
    }

    /// <summary>Highlights the button if it is the best of the open ones to choose next.</summary>
    public void SetNext(bool isNext) => m_go?.Style = isNext ? "primary" : "secondary";

    public override void ShowMessageBox()
    {
        if (m_activity is not null && m_activityEntry?.LockedText is { } reason)
            MessageBox.OK(reason);
    }

    [FromLayout]
    public void OnShopButton()
    {
        if (m_clientActivityTemplate is { } own)
            ShopUI.OpenUI(own.StoreInfo);
        else
            m_activity?.OpenShop();
    }

    [FromLayout]
    public void OnSummoningButton() => m_clientActivityTemplate?.OpenSummoning();

    private void Bind(int activityTID, MORVActivityInstance? activity, ClientActivityTemplate? clientActivity)
    {
        m_activity = activity;
        m_clientActivityTemplate = clientActivity;
        m_activityEntry = Session.ActivitySettings.GetActivity(activityTID);
        m_storeButtonRoot?.IsActive = activity?.MORVTemplate?.ShowStoreButton == true || clientActivity?.ShowStoreButton == true;
    }
}
