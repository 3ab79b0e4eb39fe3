namespace MORV.Client;

/// <summary>Shows a pop-up next to an element, while its step runs.</summary>
public class NamedPopupAction : StatefulAction
{
    [TemplateIDField] private readonly int m_popupPrefab;
    [TagField] private readonly string m_parentTag = "";

    /// <summary>The name of the element, or empty to leave the pop-up at its parent's position.</summary>
    private readonly string m_objectToAttachTo = "";

    private readonly AttachMode m_attachMode;
    private readonly Vector3 m_offset;
    private readonly float m_rotation;
    [NonSerialized] private SceneObject? m_attachTarget;
    [NonSerialized] private Popup? m_popupInstance;
    [NonSerialized] private bool m_hasLoggedWait;

    /// <summary>The screens that were open when the pop-up appeared. Null once it has gone.</summary>
    [NonSerialized] private HashSet<UIScreen>? m_screens;

    public string ObjectToAttachTo => m_objectToAttachTo;

    protected Popup? PopupInstance => m_popupInstance.OrNone();

    protected string? PopupPrefabName =>
        m_popupPrefab == tid.NULL ? null : Path.GetFileName(AssetFactory.Instance.FindAssetPath(m_popupPrefab));

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        m_attachTarget = NamedObject.GetNamedObject(m_objectToAttachTo);
        failReason = "";
        if (m_objectToAttachTo == "" || m_attachTarget is not null)
            return true;

        // Called every frame, so this is only logged once.
        var reason = $"{m_objectToAttachTo} not found";
        if (!m_hasLoggedWait)
            LogError(participant, reason);
        m_hasLoggedWait = true;
        failReason = AddTypeName(reason);
        return false;
    }

    public override bool StartAction(EventParticipant participant)
    {
        if (m_popupPrefab == tid.NULL)
            return Fail(participant, "No Popup specified");
        if (AssetCacher.Instance.InstantiateGameObject(m_popupPrefab) is not { } made)
            return Fail(participant, $"Failed to create {PopupPrefabName}");
        m_popupInstance = made.Get<Popup>();
        if (m_popupInstance is null)
        {
            Fail(participant, $"{made.Name} is not a Popup");
            made.Destroy();
            return false;
        }
        TutorialHelpers.Place(made, TutorialHelpers.FindParent(m_parentTag));
        if (m_objectToAttachTo != "" && !m_attachTarget.Alive())
            return Fail(participant, $"{m_objectToAttachTo} not found");
        TutorialHelpers.Attach(made, m_attachTarget, m_attachMode, m_offset, m_rotation);
        m_screens = [.. UIManager.Instance.OpenUIs];
        UIScreen.OnStateChange += HideWhileCovered;
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        UIScreen.OnStateChange -= HideWhileCovered;
        m_attachTarget = null;
        m_hasLoggedWait = false;
        m_screens = null;
        m_popupInstance.OrNone()?.ClosePopup(cancelled: false);
        m_popupInstance = null;
    }

    /// <summary>Hides the pop-up while it's covered by a window that the player has opened since it appeared.</summary>
    private void HideWhileCovered(UIState state, UIScreen screen)
    {
        if (state == UIState.Closed)
            m_screens?.Remove(screen);
        var isCovered = UIManager.Instance.OpenUIs.Any(open => (open.IsModal || open.CoversTable) && open.State != UIState.Closed
            && open.TID != LoadingOverlay.ModalTID && m_screens?.Contains(open) == false);
        m_popupInstance.OrNone()?.Owner.IsActive = !isCovered;
    }

    protected bool Fail(EventParticipant participant, string error)
    {
        LogError(participant, error);
        return false;
    }
}

/// <summary>Shows a message that can wait for the player's answer. If the player cancels it, the step fails.</summary>
public sealed class NamedDialogPopupAction : NamedPopupAction
{
    private readonly bool m_showAcceptButton, m_showCancelButton;
    private readonly DialogArrow m_activeArrows;
    private readonly LocalizationText m_text = new();
    [NonSerialized] private ActionResult m_result;
    [NonSerialized] private ActionSequence? m_sequence;

    public override bool StartAction(EventParticipant participant)
    {
        if (!base.StartAction(participant))
            return false;
        if (PopupInstance is not DialogPopup note)
            return Fail(participant, $"{PopupInstance?.Owner.Name} is not a DialogPopup");
        m_sequence = SequenceOf(participant);
        var waits = m_showAcceptButton || m_showCancelButton;
        m_result = waits ? ActionResult.InProgress : ActionResult.Succeeded;
        note.InitDialog(m_text, m_showAcceptButton, m_showCancelButton, m_activeArrows, waits ? OnPopupClosed : null);
        return true;
    }

    public override ActionResult CheckResult(EventParticipant participant) => m_result;

    public override void CleanUp(EventParticipant participant)
    {
        PopupInstance?.OnClose -= OnPopupClosed;
        m_sequence = null;
        base.CleanUp(participant);
    }

    public void OnPopupClosed(bool cancelled)
    {
        if (m_sequence is not null)
            GameManager.Analytics.SubmitTutorialProgress(m_sequence.TID, "progress", $"{PopupPrefabName}: {(cancelled ? "cancel" : "accept")}");
        m_result = cancelled ? ActionResult.Failed : ActionResult.Succeeded;
    }
}
