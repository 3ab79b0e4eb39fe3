namespace MORV.Client;

/// <summary>Plays a dialogue, and waits for its end. The player's input is only blocked until the dialogue's stage is open.</summary>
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

    /// <summary>The stage never opens if the dialogue is skipped at once.</summary>
    public override ActionResult CheckResult(EventParticipant participant)
    {
        var isStageOpen = Dialogues.Scene?.Owner.GetAbove<UIScreen>() is { State: UIState.Open };
        if (isStageOpen || !Dialogues.DialogueRunning)
            RemoveOverlay();
        return SucceededWhen(!Dialogues.DialogueRunning);
    }
}
