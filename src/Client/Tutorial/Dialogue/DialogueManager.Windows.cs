namespace MORV.Client;

// The speech window, and a name plate for each place.
public partial class DialogueManager
{
    private readonly DialogueWindowInfo[] m_namePlates = [.. DialogueSpeakerID.All.Select(_ => new DialogueWindowInfo())];
    private readonly DialogueWindowInfo m_speechWindow = new();

    public DialogueWindowInfo SpeechWindow => m_speechWindow;

    /// <summary>The speech window for lines that don't specify one.</summary>
    public int ActiveSpeechWindowTID { get; set; }

    /// <summary>Whether the whole line is visible.</summary>
    public bool SpeechRevealComplete { get; set; }

    /// <summary>Whether the player wants to continue.</summary>
    public bool UserAdvancedSpeech { get; set; }

    public void InitDialogue(int windowTID)
    {
        m_speechWindow.m_windowTID = ActiveSpeechWindowTID = windowTID;
        foreach (var plate in m_namePlates)
            plate.m_windowTID = tid.NULL;
    }

    /// <summary>Whether the text appears at once instead of letter by letter. This is so for lines with a voice.</summary>
    public virtual bool ShouldSkipTextReveal(bool hasVO) => hasVO && !MuteVO;

    public virtual bool ShouldClearHighlights(bool hasVO, bool finishedVO) => finishedVO && SpeechRevealComplete;

    /// <summary>Can fill placeholders in a speech. The speeches of this game have none.</summary>
    public virtual void GetSpeechMadlibs(ILocalizedText? speech)
    {
    }

    /// <summary>Whether the stage shows the text key of each line.</summary>
    public virtual bool ShowDialogueIDs() => false;

    /// <summary>Determines which name plate the next line needs at this place.</summary>
    /// <param name="overrideNamePlateTID">0 for the speaker's own.</param>
    /// <returns>Whether it's a different one than before.</returns>
    public bool CheckNamePlate(int slot, DialogueSpeakerID position, DialogueSpeakerID highlights, int overrideNamePlateTID)
    {
        var speaker = GetCurrentSpeaker(position);
        var wanted = speaker is null || !highlights.Holds(position) ? tid.NULL
            : overrideNamePlateTID != tid.NULL ? overrideNamePlateTID
            : speaker.NamePlateAt(position);
        var isNew = m_namePlates[slot].m_windowTID != wanted;
        m_namePlates[slot].m_windowTID = wanted;
        return isNew;
    }

    /// <param name="overrideName">Empty for the speaker's own name.</param>
    public void CreateNamePlate(
        int slot, DialogueSpeakerID position, DialogueSpeakerID highlights, LocalizationText? overrideName, bool windowAlreadyShown)
    {
        if (!highlights.Holds(position))
            return;

        var plate = m_namePlates[slot];
        plate.m_window = plate.m_window.OrNone() ?? TakeWindow(plate.m_windowTID);
        if (plate.m_window is not { } window)
            return;
        Scene?.AnchorNamePlate(position, window.Owner);
        window.Owner.IsActive = true;
        window.UpdateName(NameAt(position, overrideName), windowAlreadyShown);
    }

    /// <returns>Whether the speech begins with a delay.</returns>
    public bool UpdateWindowText(
        DialogueSpeakerID speechAnchor, LocalizationText? overrideName, LocalizationText? text, bool windowAlreadyShown, bool skipReveal)
    {
        if (m_speechWindow.m_window.OrNone() is not { } window)
            return false;
        window.UpdateName(NameAt(speechAnchor, overrideName), windowAlreadyShown);
        return window.UpdateSpeech(text, windowAlreadyShown, skipReveal);
    }

    public bool IsFinalTextShown() =>
        m_speechWindow.m_window.OrNone() is not { } speech
        || (speech.FinalTextShown && m_namePlates.All(plate => plate.m_window.OrNone()?.FinalTextShown != false));

    /// <summary>Shows all texts completely.</summary>
    public void AdvanceSpeech()
    {
        m_speechWindow.m_window.OrNone()?.AdvanceSpeech();
        foreach (var plate in m_namePlates)
            plate.m_window.OrNone()?.AdvanceSpeech();
        UserAdvancedSpeech = false;
    }

    public void ResetSpeechWindow() => m_speechWindow.m_window.OrNone()?.ResetSpeech();

    /// <summary>Returns a window to its pool if it doesn't have this layout. A place without a window keeps its id.</summary>
    public void CleanUpWindow(DialogueWindowInfo place, int wantedTID)
    {
        if (place.m_window is null || (place.m_window.Alive() && place.m_window.TID == wantedTID))
            return;
        GameObjectPool.ReleaseToPool(place.m_window.OrNone()?.Owner);
        place.m_windowTID = wantedTID;
        place.m_window = null;
    }

    public void CleanUpSpeechWindow() => CleanUpWindow(m_speechWindow, tid.NULL);

    public void CleanUpNamePlates()
    {
        foreach (var plate in m_namePlates)
            CleanUpWindow(plate, tid.NULL);
    }

    public void CleanUpWindows()
    {
        HideAllSpeechAndNamePlate();
        CleanUpNamePlates();
        CleanUpSpeechWindow();
    }

    public void CleanUpWindowsWhenTIDDontMatch()
    {
        foreach (var place in m_namePlates.Append(m_speechWindow))
            CleanUpWindow(place, place.m_windowTID);
    }

    public void ShowSpeech(DialogueSpeakerID position, bool show) => Scene?.ShowSpeech(position, show);

    /// <summary>At the first place, the window of the name plate is shown or hidden as well.</summary>
    public void ShowNamePlate(DialogueSpeakerID position, bool show)
    {
        Scene?.ShowNamePlate(position, show);
        ShowNamePlate(0, position & DialogueSpeakerID.SpeakerA, show);
    }

    public void ShowNamePlate(int slot, DialogueSpeakerID position, bool show)
    {
        if (position.Slot() >= 0)
            m_namePlates[slot].m_window.OrNone()?.Show(show);
    }

    /// <summary>Shows the speech if the place is highlighted, and hides it otherwise.</summary>
    public void ShowSpeech(DialogueSpeakerID highlights, DialogueSpeakerID position) => ShowSpeech(position, highlights.Holds(position));

    /// <inheritdoc cref="ShowSpeech(DialogueSpeakerID, DialogueSpeakerID)"/>
    public void ShowNamePlate(DialogueSpeakerID highlights, DialogueSpeakerID position) => ShowNamePlate(position, highlights.Holds(position));

    /// <inheritdoc cref="ShowSpeech(DialogueSpeakerID, DialogueSpeakerID)"/>
    public void ShowSpeechAndNamePlate(DialogueSpeakerID highlights, DialogueSpeakerID position)
    {
        ShowSpeech(highlights, position);
        ShowNamePlate(highlights, position);
    }

    public void HideAllSpeechAndNamePlate()
    {
        foreach (var position in DialogueSpeakerID.All)
            ShowSpeechAndNamePlate(DialogueSpeakerID.None, position);
    }

    public void StopVoiceOver()
    {
        if (LastPlayedSound is null)
            return;
        StopLastPlayedSound();
        (CurrentStep as DialogueStepSpeakEntry)?.StopVoiceOver();
    }

    /// <summary>Returns a window that is still inactive, or null if there is none with this id.</summary>
    internal static DialogueWindow? TakeWindow(int windowTID)
    {
        PrefillHelper.CacheAndPrefill(windowTID, 1);
        return GameObjectPool.GetFromPool<DialogueWindow>(windowTID);
    }

    private LocalizationText? NameAt(DialogueSpeakerID position, LocalizationText? overrideName) =>
        string.IsNullOrWhiteSpace(overrideName?.Key) && GetCurrentSpeaker(position) is { } speaker ? speaker.SpeakerName : overrideName;

    /// <summary>A place for one window.</summary>
    public sealed class DialogueWindowInfo
    {
        /// <summary>The layout that is needed there, or 0 for none.</summary>
        public int m_windowTID;

        public DialogueWindow? m_window;
    }
}
