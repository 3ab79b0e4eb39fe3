namespace MORV.Client;

/// <summary>Plays a scene, and waits until it is over. The player's hands are off only until its stage stands.</summary>
public sealed class PlayDialogueAction : OverlayAction
{
    [TemplateIDField(typeof(Dialogue), Required = true)] private readonly int m_dialogueTID;

    private static DialogueManager Dialogues => DialogueManager.Instance;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = Dialogues.DialogueRunning ? AddTypeName($"Dialogue (TID:{Dialogues.ExecutingDialogueTID}) running") : "";
        return failReason == "";
    }

    public override bool StartAction(EventParticipant participant) => Dialogues.StartDialogue(m_dialogueTID) && base.StartAction(participant);

    /// <summary>A scene that was skipped at once never had a stage.</summary>
    public override ActionResult CheckResult(EventParticipant participant)
    {
        var isStageOpen = Dialogues.Scene?.Owner.GetAbove<UIScreen>() is { State: UIState.Open };
        if (isStageOpen || !Dialogues.DialogueRunning)
            RemoveOverlay();
        return SucceededWhen(!Dialogues.DialogueRunning);
    }
}
