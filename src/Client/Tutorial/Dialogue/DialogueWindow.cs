namespace MORV.Client;

/// <summary>The window for a speech, or the plate with a speaker's name. Both are pooled.</summary>
public sealed class DialogueWindow : Component
{
    private const string SHOW_BOOL_NAME = "bShow";

    [FromLayout] private readonly Graphic? m_nameTextField;
    [FromLayout] private readonly Graphic? m_speechTextField;

    /// <summary>Shows that the player can continue.</summary>
    [FromLayout] private readonly SceneObject? m_advanceIndicatorAnchor;

    [FromLayout] private readonly Toggle? m_voEnabledToggle;

    /// <summary>Whether the speakers only begin to move with the first letter.</summary>
    private bool m_haveTalkingDelayed;

    public Animator? WindowAnimator => Owner.Get<Animator>();

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    public int TID => AssetFactory.GetTIDFromObject(Owner);

    /// <summary>It's enough if one of the two texts is complete.</summary>
    public bool FinalTextShown =>
        IsFinal(m_nameTextField) || IsFinal(m_speechTextField) || (!m_nameTextField.Alive() && !m_speechTextField.Alive());

    private IRevealingText? RevealingName => m_nameTextField.OrNone() as IRevealingText;

    private IRevealingText? Speech => m_speechTextField.OrNone() as IRevealingText;

    private static DialogueManager Manager => DialogueManager.Instance;

    public void Show(bool show) => UIUtils.SetBool(WindowAnimator, SHOW_BOOL_NAME, show);

    public void UpdateName(LocalizationText? name, bool immediate)
    {
        if (RevealingName is { } revealing)
            revealing.RevealText(name, skipDelay: false, skipReveal: immediate);
        else
            m_nameTextField.SetText(name);
    }

    /// <returns>Whether the first letter appears with a delay.</returns>
    public bool UpdateSpeech(LocalizationText? text, bool skipDelay, bool skipReveal)
    {
        Manager.GetSpeechMadlibs(m_speechTextField.OrNone() as ILocalizedText);
        if (Speech is { } revealing)
            revealing.RevealText(text, skipDelay, skipReveal);
        else
            m_speechTextField.SetText(text);
        m_haveTalkingDelayed = Speech?.IsStartDelayActive == true;
        m_advanceIndicatorAnchor?.IsActive = false;
        return m_haveTalkingDelayed;
    }

    public void AdvanceSpeech() => SpeechTextClicked(Speech);

    /// <summary>Clears a speech that has been shown completely.</summary>
    public void ResetSpeech()
    {
        if (Speech is { IsFinalTextShown: true } read && m_speechTextField!.IsLive)
            read.ResetDisplay();
    }

    [PublicAPI]
    public void OnSkipButton() => Manager.OnDialogueWindowSkipButton();

    [PublicAPI]
    public void VOToggleValueChanged()
    {
        var wasMute = Manager.MuteVO;
        Manager.MuteVO = !wasMute;
        UpdateVOToggle();
        if (!wasMute)
            Manager.StopVoiceOver();
    }

    public void UpdateVOToggle() => m_voEnabledToggle.OrNone()?.SetSilently(Manager.MuteVO);

    /// <summary>A click only ends the line if all of it was already visible.</summary>
    public void SpeechTextClicked(IRevealingText? field)
    {
        if (field?.IsFinalTextShown == true)
            Manager.UserAdvancedSpeech = true;
        RevealingName?.ShowFinalText();
        if (Speech is not { } speech)
            return;
        speech.ShowFinalText();
        m_advanceIndicatorAnchor?.IsActive = true;
    }

    public void OnFinalTextShown(IRevealingText field)
    {
        Manager.SpeechRevealComplete = true;
        m_advanceIndicatorAnchor?.IsActive = true;
    }

    public void OnTextIndexIncremeent(IRevealingText field, int index)
    {
        if (m_haveTalkingDelayed)
            Manager.HaveActorsSpeak();
        m_haveTalkingDelayed = false;
    }

    protected override void OnActivated()
    {
        if (Speech is { } speech)
        {
            speech.OnTextSkipped += SpeechTextClicked;
            speech.OnFinalTextShown += OnFinalTextShown;
            speech.OnTextIndexIncrement += OnTextIndexIncremeent;
        }
        UpdateVOToggle();
    }

    protected override void OnDeactivated()
    {
        if (Speech is not { } speech)
            return;
        speech.OnTextSkipped -= SpeechTextClicked;
        speech.OnFinalTextShown -= OnFinalTextShown;
        speech.OnTextIndexIncrement -= OnTextIndexIncremeent;
    }

    private static bool IsFinal(Graphic? field) =>
        field is { IsLive: true } && (field as IRevealingText)?.IsFinalTextShown != false;
}
