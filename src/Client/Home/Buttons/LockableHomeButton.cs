namespace MORV.Client;

/// <summary>A way out of the hub. While it is closed, a click says why. If nothing lies behind it yet, it isn't there at all.</summary>
public class LockableHomeButton : Component
{
    // The looks, one for each state. One that is missing shows nothing.
    private readonly SceneObject? m_lockedAnchor, m_unlockedAnchor, m_featureDisabledAnchor;
    private readonly SceneObject? m_specialLockStateAnchor, m_completeLockStateAnchor;

    /// <summary>0: it is never locked.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_unlockRequirementListTID;

    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_specialLockStateRequirementListTID;

    private readonly LocalizationText? m_lockedText;

    /// <summary>Until it opens, the player hears nothing of it.</summary>
    private readonly bool m_hidesWhileLocked;

    /// <summary>A locked one is seen only once this passes, so that a new player doesn't meet many closed doors at once.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_foreseenRequirementListTID;

    private readonly HomePhase.Destination m_destination;

    // For a layout that uses a common button: its words, and the name of its icon. A button without a label tells its name when asked.
    private readonly LocalizationText? m_name;
    private readonly string m_icon = "";
    private readonly Image? m_sign;
    private readonly Label? m_title;
    private readonly TooltipArea? m_tooltip;

    private AlertItem? m_alert;

    /// <summary>The property that switches the feature, as in <see cref="FeatureFlagTable"/>.</summary>
    [FeatureFlagName] private string? m_featureFlag;

    public enum LockState { Unlocked, Locked, FeatureDisabled, SpecialLockState, Complete }

    protected LocalizationText? LockedText => m_lockedText;

    protected string Icon => m_icon;

    protected Image? Sign => m_sign;

    protected Label? Title => m_title;

    /// <summary>On while the button is open.</summary>
    protected AlertItem? Alert => m_alert;

    /// <summary>The first that is true counts.</summary>
    public virtual LockState GetLockState()
    {
        var participant = new EventParticipant(Session);
        if (!Session.FeatureFlags.IsFeatureEnabled(m_featureFlag))
            return LockState.FeatureDisabled;
        if (HasSpecialLockState(participant))
            return LockState.SpecialLockState;
        return HomeUI.ForceUnlockHomeButtons || RequirementsHelper.TestRequirement(m_unlockRequirementListTID, participant)
            ? LockState.Unlocked
            : LockState.Locked;
    }

    public virtual void Refresh()
    {
        var state = GetLockState();
        var isSeen = state switch
        {
            LockState.FeatureDisabled => m_featureDisabledAnchor is not null,
            LockState.Locked => !m_hidesWhileLocked && RequirementsHelper.TestRequirement(m_foreseenRequirementListTID, new EventParticipant(Session)),
            _ => true,
        };
        Owner.IsActive = isSeen && (m_destination == HomePhase.Destination.None || HomePhase.HasWayTo(m_destination));
        m_alert?.Enabled = state == LockState.Unlocked;
        m_unlockedAnchor?.IsActive = state == LockState.Unlocked;
        m_lockedAnchor?.IsActive = state == LockState.Locked;
        m_featureDisabledAnchor?.IsActive = state == LockState.FeatureDisabled;
        m_specialLockStateAnchor?.IsActive = state == LockState.SpecialLockState;
        m_completeLockStateAnchor?.IsActive = state == LockState.Complete;
    }

    public void OnClicked()
    {
        if (GetLockState() != LockState.Unlocked)
            ShowMessageBox();
        else if (m_destination != HomePhase.Destination.None)
            HomePhase.GoToDestination(m_destination);
    }

    /// <summary>Says why it can't be used.</summary>
    public virtual void ShowMessageBox()
    {
        if (!m_lockedText.IsNullOrEmpty())
            MessageBox.OK(m_lockedText);
    }

    /// <summary>Without a list, the state never comes.</summary>
    public bool TestSpecialLockStateRequirements(EventParticipant? participant) =>
        participant?.LoadAsset<RequirementListTemplate>(m_specialLockStateRequirementListTID)?.TestRequirement(participant) == true;

    /// <summary>For the developer: the feature's switch no longer counts.</summary>
    public void CSRForcefullyUnlockFeature()
    {
        m_featureFlag = null;
        Refresh();
    }

    /// <summary>A button without the look for it never has the state.</summary>
    protected bool HasSpecialLockState(EventParticipant participant) =>
        m_specialLockStateAnchor is not null && TestSpecialLockStateRequirements(participant);

    protected override void OnCreated()
    {
        m_alert ??= Owner.GetBelow<AlertItem>();
        m_sign?.Style = $"icon {m_icon}";
        m_title.SetText(m_name);
        if (m_title is null)
            m_tooltip?.Text = m_name;
    }
}
