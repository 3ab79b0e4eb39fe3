namespace MORV.Client;

/// <summary>Controls the pace at which a text is revealed: delay, steps, pauses and end. Subclasses decide how a partial text is shown.</summary>
public abstract class RevealingText : LocalizedText, IRevealingText
{
    /// <summary>The position that stands for the complete text.</summary>
    protected const int END = -1;

    /// <summary>How many seconds each letter takes. At most one appears in each frame.</summary>
    [FromLayout] private readonly float m_textUpdateTimeInSecs = 1;
    [FromLayout] private readonly float m_startDelayInSecs;

    private readonly TimerAbsolute m_textUpdateTimer = new(1, false);
    private readonly TimerAbsolute m_startDelayTimer = new(1, false);
    private readonly TimerAbsolute m_delayFromTextTimer = new(1, false);
    private Button? m_myButton;
    private bool m_lastSkipDelayValue, m_lastSkipRevealValue;

    public Action<IRevealingText>? OnTextSkipped { get; set; }

    public Action<IRevealingText>? OnFinalTextShown { get; set; }

    public Action<IRevealingText, int>? OnTextIndexIncrement { get; set; }

    public bool IsStartDelayActive => m_startDelayTimer.IsEnabled;

    public abstract bool IsFinalTextShown { get; }

    /// <summary>The whole text, with its tags.</summary>
    protected string RenderString { get; private set; } = "";

    /// <summary>How many characters of <see cref="RenderString"/> are shown, or <see cref="END"/> for all.</summary>
    protected int RenderStringPos { get; private set; }

    /// <summary>Whether <see cref="OnFinalTextShown"/> has been called for this text.</summary>
    protected bool IsEndMarked { get; set; }

    public virtual void RevealText(LocalizationText? text, bool skipDelay = false, bool skipReveal = false)
    {
        LocalizationText = text;
        RefreshText();
        ResetReveal(skipDelay, skipReveal);
    }

    public void ShowFinalText()
    {
        m_startDelayTimer.Disable();
        MoveTo(END);
    }

    public void ResetDisplay()
    {
        RenderStringPos = 0;
        IsEndMarked = false;
        RenderString = "";
        m_textUpdateTimer.Disable();
        m_startDelayTimer.Disable();
        m_delayFromTextTimer.Disable();
    }

    /// <summary>Prepares the label for a new text.</summary>
    /// <returns>The text to reveal.</returns>
    protected abstract string Prepare(string words);

    protected abstract void UpdateTextBasedOnRenderPosition();

    /// <summary>Shows a new text. If one is being revealed, this continues from the same position, even in another language.</summary>
    protected override void Render(string words)
    {
        RenderString = Prepare(words);
        var isUnderWay = RenderStringPos == END || m_textUpdateTimer.IsEnabled;
        MoveTo(isUnderWay ? RenderStringPos : SkipTags(0, out _));
    }

    protected override void OnStarted()
    {
        // The label has its size only now, so a text that was set before must be restarted.
        RefreshText();
        ResetReveal(m_lastSkipDelayValue, m_lastSkipRevealValue);
        m_myButton = Owner.Get<Button>();
        m_myButton?.Clicked += TextSkipped;
    }

    protected override void OnUpdate()
    {
        if (IsEndMarked)
            return;

        if (RenderStringPos == END)
            MarkFinalTextShown();
        else if (!m_delayFromTextTimer.CheckRunning() && (m_textUpdateTimer.ShouldFire || m_startDelayTimer.ShouldFire))
            Step();
    }

    protected override void OnDestroyed() => m_myButton?.Clicked -= TextSkipped;

    private void ResetReveal(bool skipDelay, bool skipReveal)
    {
        m_lastSkipDelayValue = skipDelay;
        m_lastSkipRevealValue = skipReveal;
        m_textUpdateTimer.Disable();
        m_delayFromTextTimer.Disable();
        if (skipReveal || (m_startDelayInSecs == 0 && m_textUpdateTimeInSecs == 0))
        {
            ShowFinalText();
            return;
        }

        IsEndMarked = false;
        m_startDelayTimer.Reset(skipDelay ? 0 : m_startDelayInSecs);
        MoveTo(SkipTags(0, out _));
    }

    private void Step()
    {
        m_startDelayTimer.Disable();
        if (m_textUpdateTimeInSecs <= 0)
        {
            MarkFinalTextShown();
            return;
        }

        m_textUpdateTimer.Reset(m_textUpdateTimeInSecs);
        IncrementRenderStringPos();
    }

    /// <summary>Moves past all tags at the current position and then past one letter, unless one of the tags requires a pause.</summary>
    private void IncrementRenderStringPos()
    {
        var position = SkipTags(RenderStringPos, out var pause);
        if (pause > 0)
            m_delayFromTextTimer.Reset(pause);
        else
            position += char.IsSurrogatePair(RenderString, Math.Min(position, RenderString.Length - 1)) ? 2 : 1;

        MoveTo(position);
        OnTextIndexIncrement?.Invoke(this, position);
    }

    private int SkipTags(int position, out float pause)
    {
        pause = 0;
        while (HTMLTagsHelper.GetTagClosePosition(RenderString, position, out var delay, out _) is var next && next > position)
        {
            position = next;
            pause = delay > 0 ? delay : pause;
        }
        return position;
    }

    /// <summary>Moves to a position. If only tags remain after it, the text is complete.</summary>
    private void MoveTo(int position)
    {
        // After a change of language, the position may be inside a tag or a surrogate pair.
        if (position > 0 && position < RenderString.Length)
        {
            var tag = RenderString.LastIndexOf('<', position - 1);
            position = Math.Max(position, tag + HTMLTagsHelper.GetTagLength(RenderString, tag));
            position += char.IsSurrogatePair(RenderString, position - 1) ? 1 : 0;
        }

        RenderStringPos = position == END || (RenderString.Length > 0 && SkipTags(position, out _) >= RenderString.Length) ? END : position;
        if (RenderString.Length == 0 && (m_startDelayTimer.IsEnabled || m_textUpdateTimer.IsEnabled))
            RenderStringPos = END;
        UpdateTextBasedOnRenderPosition();
    }

    private void MarkFinalTextShown()
    {
        ShowFinalText();
        IsEndMarked = true;
        OnFinalTextShown?.Invoke(this);
    }

    private void TextSkipped()
    {
        ShowFinalText();
        OnTextSkipped?.Invoke(this);
    }
}
