namespace MORV.Client;

// The speech window, and a name plate for each place.
public partial class DialogueManager
{
    private readonly DialogueWindowInfo[] m_namePlates = [.. DialogueSpeakerID.All.Select(_ => new DialogueWindowInfo())];
    private readonly DialogueWindowInfo m_speechWindow = new();

    public DialogueWindowInfo SpeechWindow => m_speechWindow;

    /// <summary>For lines that name no speech window of their own.</summary>
    public int ActiveSpeechWindowTID { get; set; }

    /// <summary>All of the present line can be read.</summary>
    public bool SpeechRevealComplete { get; set; }

    /// <summary>The player asked to go on.</summary>
    public bool UserAdvancedSpeech { get; set; }

    public void InitDialogue(int windowTID)
    {
        m_speechWindow.m_windowTID = ActiveSpeechWindowTID = windowTID;
        foreach (var plate in m_namePlates)
            plate.m_windowTID = tid.NULL;
    }

    /// <summary>A line with a voice can be read at once; any other appears letter by letter.</summary>
    public virtual bool ShouldSkipTextReveal(bool hasVO) => hasVO && !MuteVO;

    public virtual bool ShouldClearHighlights(bool hasVO, bool finishedVO) => finishedVO && SpeechRevealComplete;

    /// <summary>For values in the gaps of the speeches; the game's have none.</summary>
    public virtual void GetSpeechMadlibs(ILocalizedText? speech)
    {
    }

    /// <summary>The stage shows the key of each line.</summary>
    public virtual bool ShowDialogueIDs() => false;

    /// <summary>Settles which name plate the next line wants there.</summary>
    /// <param name="overrideNamePlateTID">0: the speaker's own.</param>
    /// <returns>Whether that is another one than before.</returns>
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

    /// <param name="overrideName">Blank: the speaker's own.</param>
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

    /// <returns>The speech begins only after a while.</returns>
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

    /// <summary>Shows all texts to their ends.</summary>
    public void AdvanceSpeech()
    {
        m_speechWindow.m_window.OrNone()?.AdvanceSpeech();
        foreach (var plate in m_namePlates)
            plate.m_window.OrNone()?.AdvanceSpeech();
        UserAdvancedSpeech = false;
    }

    public void ResetSpeechWindow() => m_speechWindow.m_window.OrNone()?.ResetSpeech();

    /// <summary>Gives a window back that isn't of this layout. An empty place keeps the id that it wants.</summary>
    public void CleanUpWindow(DialogueWindowInfo place, int wantedTID)
    {
        if (place.m_window is null || (place.m_window.Alive() && place.m_window.TID == wantedTID))
            return;
        GameObjectPool.ReleaseToPool(place.m_window.OrNone()?.Owner);
        (place.m_windowTID, place.m_window) = (wantedTID, null);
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

    /// <summary>The plate of the first place also has a window that shows and hides itself.</summary>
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

    /// <summary>Shown if the place is among those highlighted, else hidden.</summary>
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

    /// <summary>Still switched off. Null: the id names no window.</summary>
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
        /// <summary>The layout that is wanted there; 0: none.</summary>
        public int m_windowTID;

        public DialogueWindow? m_window;
    }
}
