namespace MORV.Client;

// What happens on the stage.
public partial class DialogueManager
{
    private DialogueScene? m_currentScene;

    /// <summary>Null if none is open.</summary>
    public DialogueScene? Scene => m_currentScene.OrNone();

    /// <returns>False if there is no stage with this id.</returns>
    public bool OpenScene(int sceneTID)
    {
        m_currentScene = UIManager.Instance.OpenUI<DialogueScene>(sceneTID);
        return m_currentScene is not null;
    }

    public void CloseScene() => Scene?.CloseScene();

    public void AnchorSpeaker(DialogueSpeakerID position, SceneObject speaker) => Scene?.AnchorSpeaker(position, speaker);

    public void AnchorSpeech(DialogueSpeakerID position, SceneObject speech) => Scene?.AnchorSpeech(position, speech);

    public bool IsSpeakerAnimating(DialogueSpeakerID position) => Scene?.IsSpeakerAnimating(position) == true;

    public bool AreSpeakersAnimating() => Scene?.IsAnySpeakerAnimating == true;

    /// <param name="moveIn">False to let the speaker leave.</param>
    public void MoveSpeakerIn(DialogueSpeakerID position, bool moveIn)
    {
        Scene?.MoveSpeakerIn(position, moveIn);
        GetModelState(GetCurrentSpeaker(position))?.MoveSpeakerIn(moveIn);
    }

    public void MoveOutAllSpeakers()
    {
        foreach (var position in DialogueSpeakerID.All)
            MoveSpeakerIn(position, moveIn: false);
    }

    /// <param name="logic">Only applied to the figure if its place is highlighted.</param>
    /// <param name="haveActorSpeak">Applied to all figures, whether highlighted or not.</param>
    public void HighlightSpeaker(
        DialogueSpeakerID highlights, DialogueSpeakerID position, DialogueAnimationTargetLogic logic, bool haveActorSpeak)
    {
        if (ActorAt(position) is not { } model)
            return;
        Scene?.SetHighlight(position, highlights.Holds(position));
        model.SetActorHighlight(highlights.Holds(position), haveActorSpeak);
        if (highlights.Holds(position))
            SetAnimationTrigger(GetCurrentSpeaker(position), logic);
    }

    public void HaveActorSpeak(DialogueSpeakerID highlights, DialogueSpeakerID position, bool haveActorSpeak) =>
        ActorAt(position)?.SetActorHighlight(highlights.Holds(position), haveActorSpeak);

    public void ClearActorHighlight(DialogueSpeakerID position) => ActorAt(position)?.SetActorHighlight(false, false);

    public void ClearActorSpeaking(DialogueSpeakerID highlights, DialogueSpeakerID position) =>
        ActorAt(position)?.SetActorHighlight(highlights.Holds(position), false);

    /// <summary>Called when the first letter of a delayed line has appeared.</summary>
    public void HaveActorsSpeak()
    {
        if (!DialogueRunning || CurrentStep is not DialogueStepSpeakEntry line)
            return;
        foreach (var position in DialogueSpeakerID.All)
            HaveActorSpeak(line.HighlightSpeakers, position, line.HaveActorSpeak);
    }

    public void AbortActorActions()
    {
        foreach (var model in m_modelStates.Values)
            model.OrNone()?.AbortAction();
    }

    /// <summary>Ends the dialogue if an item isn't on the stage.</summary>
    public void SetHighlightSceneObject(IEnumerable<int> itemTIDs, bool highlight)
    {
        foreach (var itemTID in itemTIDs)
        {
            if (GetSceneItem(itemTID) is not { } item)
            {
                DialogueComplete();
                return;
            }
            item.SetHighlight(highlight);
        }
    }

    public void SetAnimationTrigger(DialogueSpeaker? speaker, DialogueAnimationTargetLogic logic) => logic.SetAnimator(GetModelState(speaker));

    public void SetAnimationTrigger(DialogueSpeaker? speaker, DialogueAnimationTarget target, SerializedAnimationTrigger? info) =>
        SetAnimationTrigger(GetModelState(speaker), target, info);

    public void SetAnimationTrigger(DialogueModel? model, DialogueAnimationTarget target, SerializedAnimationTrigger? info) =>
        model?.SetAnimationTrigger(target, info);

    /// <summary>
    /// Returns null if nobody is there, or only an invisible speaker. Ends the dialogue if the speaker's figure has been destroyed.
    /// </summary>
    private DialogueModel? ActorAt(DialogueSpeakerID position)
    {
        if (!m_currentSpeakers.TryGetValue(position, out var speaker) || (speaker is not null && !m_modelStates.ContainsKey(speaker)))
            return null;
        if (GetModelState(speaker) is { } model)
            return model;
        DialogueComplete();
        return null;
    }

    /// <returns>True if the stage is still closing.</returns>
    private bool CleanUpScene()
    {
        if (Scene is not { } scene)
            return false;

        scene.CloseScene();
        if (!scene.IsClosed && !CloseSceneImmediately)
            return true;
        UIManager.CloseUI(scene);
        m_currentScene = null;
        return false;
    }
}
