namespace MORV.Client;

/// <summary>A button that leads from the hub to another place. While it is locked, a click explains why.</summary>
public class LockableHomeButton : Component
{
    // One object for each state. If it is missing, nothing is shown in that state.
    [FromLayout] private readonly SceneObject? m_lockedAnchor, m_unlockedAnchor, m_featureDisabledAnchor;
    [FromLayout] private readonly SceneObject? m_specialLockStateAnchor, m_completeLockStateAnchor;

    /// <summary>The requirements that unlock the button. 0 if it is never locked.</summary>
    [FromLayout, TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_unlockRequirementListTID;

    [FromLayout, TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_specialLockStateRequirementListTID;

    [FromLayout] private readonly LocalizationText? m_lockedText;

    /// <summary>Whether the button is hidden until it is unlocked.</summary>
    [FromLayout] private readonly bool m_hidesWhileLocked;

    /// <summary>Requirements for showing the button while it is locked, so that a new player doesn't see many locked buttons at once.</summary>
    [FromLayout, TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_foreseenRequirementListTID;

    [FromLayout] private readonly HomePhase.Destination m_destination;

    // For layouts that share a common button: its text, and the name of its icon. A button without a label shows its name as a tooltip.
    [FromLayout] private readonly LocalizationText? m_name;
    [FromLayout] private readonly string m_icon = "";
    [FromLayout] private readonly Image? m_sign;
    [FromLayout] private readonly Label? m_title;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    /// <summary>The property that enables the feature, as in <see cref="FeatureFlagTable"/>.</summary>
    [FromLayout, FeatureFlagName] private string? m_featureFlag;

    private AlertItem? m_alert;

    public enum LockState { Unlocked, Locked, FeatureDisabled, SpecialLockState, Complete }

    protected LocalizationText? LockedText => m_lockedText;

    protected string Icon => m_icon;

    protected Image? Sign => m_sign;

    protected Label? Title => m_title;

    /// <summary>The alert marker, enabled only while the button is unlocked.</summary>
    protected AlertItem? Alert => m_alert;

    /// <summary>Returns the first state that applies.</summary>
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
        Owner.IsActive = isSeen;
        m_alert?.Enabled = state == LockState.Unlocked;
        m_unlockedAnchor?.IsActive = state == LockState.Unlocked;
        m_lockedAnchor?.IsActive = state == LockState.Locked;
        m_featureDisabledAnchor?.IsActive = state == LockState.FeatureDisabled;
        m_specialLockStateAnchor?.IsActive = state == LockState.SpecialLockState;
        m_completeLockStateAnchor?.IsActive = state == LockState.Complete;
    }

    [FromLayout]
    public void OnClicked()
    {
        if (GetLockState() != LockState.Unlocked)
            ShowMessageBox();
        else if (m_destination != HomePhase.Destination.None)
            HomePhase.GoToDestination(m_destination);
    }

    /// <summary>Explains why the button can't be used.</summary>
    public virtual void ShowMessageBox()
    {
        if (!m_lockedText.IsNullOrEmpty())
            MessageBox.OK(m_lockedText);
    }

    /// <summary>Whether the requirements of the special state are met. Always false if the button has no such list.</summary>
    public bool TestSpecialLockStateRequirements(EventParticipant? participant) =>
        participant?.LoadAsset<RequirementListTemplate>(m_specialLockStateRequirementListTID)?.TestRequirement(participant) == true;

    /// <summary>For developers: ignores the feature's flag from now on.</summary>
    [PublicAPI]
    public void CSRForcefullyUnlockFeature()
    {
        m_featureFlag = null;
        Refresh();
    }

    /// <summary>Whether the button is in its special state. Never true if it has no object for that state.</summary>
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
