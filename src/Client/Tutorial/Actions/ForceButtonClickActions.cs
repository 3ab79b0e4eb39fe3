namespace MORV.Client;

/// <summary>Covers the screen except for one element, which the player has to click.</summary>
public class ForceButtonClickAction : StatefulAction
{
    private readonly string m_objectName = "";
    private readonly OverlayStyle m_overlayStyle;
    private readonly SpecificSoundGroup m_soundToPlay = new();

    /// <summary>An event for <see cref="AudioManager.FireEvent"/>.</summary>
    private readonly string m_eventName = "";

    [NonSerialized] private SceneObject? m_overlayInstance;
    [NonSerialized] private TappableElement? m_found;
    [NonSerialized] private ActionSequence? m_sequence;
    [NonSerialized] private bool m_buttonHit;

    public string ObjectName => m_objectName;

    protected SceneObject? Element => NamedObject.GetNamedObject(m_objectName);

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        TappableActions.CanTap(this, m_objectName, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        if (Element is not { } element)
        {
            LogError(participant, $"{m_objectName} not found");
            return false;
        }
        if (m_soundToPlay.GroupName != "")
            m_soundToPlay.Play();
        AudioManager.OrNone?.FireEvent(m_eventName);
        m_buttonHit = false;
        m_sequence = SequenceOf(participant);
        m_overlayInstance = TutorialHelpers.SpawnOverlay(m_overlayInstance, m_overlayStyle);
        m_overlayInstance?.Get<TutorialVeil>()?.Light(element);
        m_found = TappableElement.Listen(element, () => OnButtonClicked(m_objectName));
        if (m_found is not null)
            return true;
        LogError(participant, $"{m_objectName} has no Button or Toggle");
        return false;
    }

    public override ActionResult CheckResult(EventParticipant participant) => m_buttonHit ? ActionResult.Succeeded : ActionResult.InProgress;

    public override void CleanUp(EventParticipant participant)
    {
        TutorialHelpers.DespawnOverlay(m_overlayInstance);
        m_found?.StopListening();
        m_overlayInstance = null;
        m_found = null;
        m_sequence = null;
        m_buttonHit = false;
    }

    /// <summary>Only the first click counts.</summary>
    public void OnButtonClicked(string name)
    {
        if (m_buttonHit)
            return;
        m_buttonHit = true;
        TappableActions.Report(m_sequence, name);
    }

    /// <summary>Makes a message or an arrow appear and disappear together with the element.</summary>
    protected bool Show(EventParticipant participant, Popup? popup, string error)
    {
        if (popup is null)
            LogError(participant, error);
        else
            m_overlayInstance?.Get<TutorialVeil>()?.HideWithTargets(popup.Owner);
        return popup is not null;
    }
}

/// <summary>Also shows an arrow at the element.</summary>
public sealed class ForceButtonClickWithArrowAction : ForceButtonClickAction
{
    private readonly Vector3 m_arrowOffset;
    private readonly float m_arrowRotation;
    [NonSerialized] private Popup? m_arrowPopupInstance;

    public override bool StartAction(EventParticipant participant) =>
        base.StartAction(participant) && Show(
            participant, m_arrowPopupInstance = TutorialHelpers.SpawnPopup(Element, m_arrowOffset, m_arrowRotation), TappableActions.NO_ARROW);

    public override void CleanUp(EventParticipant participant)
    {
        TappableActions.Close(ref m_arrowPopupInstance);
        base.CleanUp(participant);
    }
}

/// <summary>Also shows a message that explains why.</summary>
public sealed class ForceButtonClickWithTextAction : ForceButtonClickAction
{
    private readonly DialogLocation m_dialogLocation;
    private readonly Vector3 m_dialogOffset;
    private readonly LocalizationText m_text = new();
    [NonSerialized] private DialogPopup? m_dialogPopupInstance;

    public override bool StartAction(EventParticipant participant) =>
        base.StartAction(participant) && Show(
            participant, m_dialogPopupInstance = TutorialHelpers.SpawnDialogPopup(m_dialogLocation, m_dialogOffset, m_text),
            TappableActions.NO_DIALOG);

    public override void CleanUp(EventParticipant participant)
    {
        TappableActions.Close(ref m_dialogPopupInstance);
        base.CleanUp(participant);
    }
}

/// <summary>Also shows a message, and an arrow at the element.</summary>
public sealed class ForceButtonClickWithTextAndArrowAction : ForceButtonClickAction
{
    private readonly DialogLocation m_dialogLocation;
    private readonly Vector3 m_dialogOffset, m_arrowOffset;
    private readonly LocalizationText m_text = new();
    private readonly float m_arrowRotation;
    [NonSerialized] private DialogPopup? m_dialogPopupInstance;
    [NonSerialized] private Popup? m_arrowPopupInstance;

    public override bool StartAction(EventParticipant participant) =>
        base.StartAction(participant)
        && Show(
            participant, m_dialogPopupInstance = TutorialHelpers.SpawnDialogPopup(m_dialogLocation, m_dialogOffset, m_text),
            TappableActions.NO_DIALOG)
        && Show(
            participant, m_arrowPopupInstance = TutorialHelpers.SpawnPopup(Element, m_arrowOffset, m_arrowRotation), TappableActions.NO_ARROW);

    public override void CleanUp(EventParticipant participant)
    {
        TappableActions.Close(ref m_dialogPopupInstance);
        TappableActions.Close(ref m_arrowPopupInstance);
        base.CleanUp(participant);
    }
}

/// <summary>Shared code of the actions that wait for a click.</summary>
internal static class TappableActions
{
    public const string NO_ARROW = "arrow could not be created";
    public const string NO_DIALOG = "dialog popup could not be created";

    public static bool CanTap(StatefulAction action, string name, out string failReason)
    {
        failReason = NamedObject.GetNamedObject(name) switch
        {
            null => action.AddTypeName($"Cannot find {name}"),
            { } it when !TappableElement.IsOn(it) => action.AddTypeName($"{name} has no Button or Toggle or IPointerEventDispatcher"),
            _ => "",
        };
        return failReason == "";
    }

    public static void Report(ActionSequence? sequence, string name)
    {
        if (sequence is not null)
            GameManager.Analytics.SubmitTutorialProgress(sequence.TID, "progress", name);
    }

    public static void Close<T>(ref T? popup) where T : Popup
    {
        popup.OrNone()?.ClosePopup(cancelled: false);
        popup = null;
    }
}
