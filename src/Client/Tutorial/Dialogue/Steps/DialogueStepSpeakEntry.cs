namespace MORV.Client;

/// <summary>One line, which stays until the player has read it.</summary>
public sealed class DialogueStepSpeakEntry : DialogueStepEntry
{
    /// <summary>The places of those who speak the line.</summary>
    public DialogueSpeakerID m_highlightSpeakers;

    private readonly bool m_haveActorSpeak = true;

    /// <summary>The place to which the speech window is attached, and whose name it shows.</summary>
    public DialogueSpeakerID m_speechAnchor;

    /// <summary>0 for the current window.</summary>
    [TemplateIDField] public int m_windowTID;

    /// <summary>0 for the speakers' own.</summary>
    [TemplateIDField] public int m_namePlateTID;

    /// <summary>The animations of the speakers. If there are none, even the highlights stay as they were.</summary>
    public DialogueAnimationTargetLogicList m_animationTargetLogic = [];

    // Whether they close after the line.
    public bool m_closeWindow = true;
    public bool m_closeNamePlate = true;

    /// <summary>Replaces the speaker's name.</summary>
    public LocalizationText? m_overrideName;

    public LocalizationText? m_dialogueText;

    /// <summary>If the line has a voice, its whole text appears at once.</summary>
    public SpecificSoundGroup m_dialogueSound = new();

    [TemplateIDField] public List<int> m_highlightItems = [];
    [TemplateIDField] public List<int> m_unhighlightItems = [];

    [NonSerialized] private readonly TimerAbsolute m_endVOEarlyTimer = new(0, enabled: false);
    [NonSerialized] private readonly TimerAbsolute m_delayVOTimer = new(0, enabled: false);
    [NonSerialized] private SpeakSubSteps m_currentSubStep;
    [NonSerialized] private bool m_voFinishedPlaying;
    [NonSerialized] private bool m_actorHighlightsCleared;

    private enum SpeakSubSteps { Init, HidingExistingWindow, HideNamePlate, ShowingUpdateWindow, AwaitingPlayer, HidingWindow }

    public DialogueSpeakerID HighlightSpeakers => m_highlightSpeakers;

    public bool HaveActorSpeak => m_haveActorSpeak;

    public LocalizationText? DialogueText => m_dialogueText;

    private bool HasVO => m_dialogueSound.BankID != tid.NULL;

    public override void Check(ContentReport report)
    {
        CheckPosition(report, nameof(m_speechAnchor), m_speechAnchor);
        if (m_dialogueText.IsNullOrEmpty())
            report.Error(this, nameof(m_dialogueText), "a line needs its text");
    }

    public override void DoStep()
    {
        switch (m_currentSubStep)
        {
            case SpeakSubSteps.Init:
                SettleWindows();
                break;
            case SpeakSubSteps.HidingExistingWindow:
                HideWindow();
                m_currentSubStep = SpeakSubSteps.Init;
                break;
            case SpeakSubSteps.HideNamePlate:
                foreach (var position in DialogueSpeakerID.All)
                    Manager.ShowNamePlate(position, show: false);
                Manager.CleanUpWindowsWhenTIDDontMatch();
                m_currentSubStep = SpeakSubSteps.Init;
                break;
            case SpeakSubSteps.ShowingUpdateWindow:
                ShowLine();
                break;
            case SpeakSubSteps.AwaitingPlayer:
                AwaitPlayer();
                break;
            case SpeakSubSteps.HidingWindow:
                TakeLineAway();
                AdvanceStep();
                break;
        }
    }

    public override void ResetStep()
    {
        m_currentSubStep = SpeakSubSteps.Init;
        StopVoiceOver();
        m_actorHighlightsCleared = false;
    }

    public void StopVoiceOver()
    {
        Manager.StopLastPlayedSound();
        m_voFinishedPlaying = true;
        m_endVOEarlyTimer.Disable();
        m_delayVOTimer.Disable();
    }

    /// <summary>
    /// Determines which windows the line needs. If there are others on the stage, they are removed first, and this is called again. Without a
    /// speech window, the dialogue ends.
    /// </summary>
    private void SettleWindows()
    {
        var speech = Manager.SpeechWindow;
        if (m_windowTID == tid.NULL && speech.m_windowTID == tid.NULL && Manager.ActiveSpeechWindowTID == tid.NULL)
        {
            EndDialogue();
            return;
        }
        if (speech.m_window.Alive() && m_windowTID != tid.NULL && speech.m_windowTID != m_windowTID)
        {
            m_currentSubStep = SpeakSubSteps.HidingExistingWindow;
            return;
        }

        if (speech.m_windowTID == tid.NULL)
            speech.m_windowTID = m_windowTID != tid.NULL ? m_windowTID : Manager.ActiveSpeechWindowTID;
        Manager.ActiveSpeechWindowTID = speech.m_windowTID;
        var haveChanged = false;
        foreach (var (slot, position) in DialogueSpeakerID.All.Index())
            haveChanged |= Manager.CheckNamePlate(slot, position, m_highlightSpeakers, m_namePlateTID);
        m_currentSubStep = haveChanged ? SpeakSubSteps.HideNamePlate : SpeakSubSteps.ShowingUpdateWindow;
    }

    private static void HideWindow()
    {
        Manager.SpeechWindow.m_window.OrNone()?.Show(false);
        foreach (var position in DialogueSpeakerID.All)
            Manager.ShowSpeech(position, show: false);
        Manager.CleanUpSpeechWindow();
    }

    private void ShowLine()
    {
        var speech = Manager.SpeechWindow;
        var wasShown = speech.m_window.Alive();
        speech.m_window = speech.m_window.OrNone() ?? DialogueManager.TakeWindow(speech.m_windowTID);
        if (speech.m_window is not { } window)
        {
            EndDialogue();
            return;
        }

        Manager.AnchorSpeech(m_speechAnchor, window.Owner);
        window.Owner.IsActive = true;
        if (!wasShown)
            window.Show(true);
        foreach (var (slot, position) in DialogueSpeakerID.All.Index())
            Manager.CreateNamePlate(slot, position, m_highlightSpeakers, m_overrideName, wasShown);

        var skipReveal = Manager.ShouldSkipTextReveal(HasVO);
        var beginsLater = Manager.UpdateWindowText(m_speechAnchor, m_overrideName, m_dialogueText, wasShown, skipReveal);
        foreach (var logic in m_animationTargetLogic)
        {
            foreach (var position in DialogueSpeakerID.All)
                Manager.HighlightSpeaker(m_highlightSpeakers, position, logic, m_haveActorSpeak && !beginsLater);
        }
        Manager.SpeechRevealComplete = skipReveal;
        BeginVoiceOver(wasShown);

        foreach (var position in DialogueSpeakerID.All)
            Manager.ShowSpeechAndNamePlate(m_speechAnchor, position);
        m_actorHighlightsCleared = Manager.UserAdvancedSpeech = false;
        m_currentSubStep = SpeakSubSteps.AwaitingPlayer;
        Manager.SetHighlightSceneObject(m_highlightItems, highlight: true);
        Manager.SetHighlightSceneObject(m_unhighlightItems, highlight: false);
    }

    private void BeginVoiceOver(bool wasWindowShown)
    {
        m_voFinishedPlaying = !HasVO || Manager.MuteVO;
        m_endVOEarlyTimer.Disable();
        m_delayVOTimer.Disable();
        if (m_voFinishedPlaying)
            return;

        Manager.LastPlayedSound = m_dialogueSound;
        if (wasWindowShown)
            PlayVoiceOver();
        else
            m_delayVOTimer.Reset(Manager.VODelay);
    }

    private void PlayVoiceOver()
    {
        m_delayVOTimer.Disable();
        m_dialogueSound.Play(OnVOCompleted);
        if (m_dialogueSound.GetLength() - Manager.EndVOEarlyTime is var heard and > 0)
            m_endVOEarlyTimer.Reset(heard);
        else
            m_endVOEarlyTimer.Disable();
    }

    private void OnVOCompleted(SceneObject? host, string group) => m_voFinishedPlaying = true;

    private void AwaitPlayer()
    {
        if (m_delayVOTimer.ShouldFire)
            PlayVoiceOver();
        if (m_endVOEarlyTimer.ShouldFire)
        {
            m_endVOEarlyTimer.Disable();
            m_voFinishedPlaying = true;
        }

        if (Manager.UserAdvancedSpeech)
            GoOn();

        // Also done in the frame in which the line ends, so that its speakers stop talking.
        if (m_actorHighlightsCleared || !Manager.ShouldClearHighlights(HasVO, m_voFinishedPlaying))
            return;
        m_actorHighlightsCleared = true;
        foreach (var position in DialogueSpeakerID.All)
            Manager.ClearActorSpeaking(m_highlightSpeakers, position);
    }

    /// <summary>The first time that the player continues, the whole line is shown. The next time, it ends.</summary>
    private void GoOn()
    {
        if (!Manager.IsFinalTextShown())
        {
            foreach (var position in DialogueSpeakerID.All)
                Manager.ClearActorHighlight(position);
            Manager.AdvanceSpeech();
            return;
        }

        StopVoiceOver();
        Manager.SpeechRevealComplete = true;
        if (m_closeWindow || m_closeNamePlate)
        {
            m_currentSubStep = SpeakSubSteps.HidingWindow;
            return;
        }
        Manager.AbortActorActions();
        Manager.ResetSpeechWindow();
        AdvanceStep();
    }

    private void TakeLineAway()
    {
        if (m_closeNamePlate)
        {
            Manager.ShowNamePlate(m_speechAnchor, show: false);
            Manager.CleanUpNamePlates();
        }
        if (m_closeWindow)
        {
            Manager.CleanUpSpeechWindow();
            Manager.ShowSpeech(m_speechAnchor, show: false);
        }
    }
}
