using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>
/// The label that all screens use. It remembers its key or source, so that code can fill the placeholders one by one, and so that the text
/// changes with the language: at once while the label is live, otherwise when it is next activated.
/// </summary>
public partial class LocalizedText : Label, ILocalizedText
{
    // PERF: one listener for all labels. Rows appear and disappear while a list scrolls, and an event would copy its subscribers each time.
    private static readonly HashSet<LocalizedText> sm_live = [];

    private int m_shownRevision;

    static LocalizedText()
    {
        Locale.Instance.OnLocaleChanged += (_, _) => RefreshAll();
        AppStatics.OnReset(sm_live.Clear);
    }

    public SceneObject SceneObject => Owner;

    public LocalizationText? LocalizationText
    {
        get;
        set
        {
            field = value;
            Words = null;
        }
    }

    /// <summary>Provides a text that is composed by code, such as a number, instead of a key. Called at each refresh.</summary>
    public Func<string?>? Words { get; set; }

    public bool ForceUpper { get; set; }

    public bool ForceLower { get; set; }

    [AllowNull]
    public MadlibBlock MadLibs
    {
        get => field ??= new();
        set
        {
            if (value is null)
                field?.Clear();
            else
                field = value;
        }
    }

    /// <summary>The text that is shown. Setting it clears the key, so the text stays the same in every language.</summary>
    public override string Text
    {
        get => base.Text;
        set
        {
            LocalizationText = null;
            Show(value);
        }
    }

    /// <summary>Matches a tag, or the text up to the next tag.</summary>
    [GeneratedRegex("(?<tag><[^<>\u2060]*>)|<?[^<]+")]
    private static partial Regex TagOrWords { get; }

    public virtual void RefreshText()
    {
        m_shownRevision = StringTable.Instance.Revision;
        Render(GenerateDisplayString());
    }

    /// <summary>Returns the text to show. If there are no values, the placeholders aren't replaced.</summary>
    public string GenerateDisplayString() =>
        Words is not null ? Words() ?? ""
        : LocalizationText.IsNullOrEmpty() ? ""
        : MadLibs.Empty ? LocalizationText.Text
        : LocalizationText.GetStringWithFormat(MadLibs);

    protected virtual void Render(string words) => Show(InForcedCase(words));

    /// <summary>Shows a finished text, but keeps the key.</summary>
    protected virtual void Show(string words) => base.Text = HasTags ? words : Verbatim.WithoutGuards(words ?? "");

    /// <summary>Uses the text from a layout as a key. A text without a section, such as "+", isn't a key.</summary>
    protected override void SetLayoutText(string text)
    {
        if (new LocalizationText(text) is var key && key.IsNullOrEmpty())
        {
            Text = text;
            return;
        }
        LocalizationText = key;
        RefreshText();

        // The attributes that follow may force upper or lower case, so the text is refreshed when the label is first activated.
        m_shownRevision = -1;
    }

    protected override void OnCopied(Label source)
    {
        var from = (LocalizedText)source;
        LocalizationText = from.LocalizationText;
        Words = from.Words;
        m_shownRevision = from.m_shownRevision;
        ForceUpper = from.ForceUpper;
        ForceLower = from.ForceLower;
        foreach (var argument in from.MadLibs.ArgumentList)
            MadLibs.AddArg(argument.Token, argument.Value);
    }

    protected override void OnActivated()
    {
        sm_live.Add(this);
        CatchUp();
    }

    protected override void OnDeactivated() => sm_live.Remove(this);

    /// <summary>Converts the text to upper or lower case, if required. Tags aren't changed, because they would become invalid.</summary>
    protected string InForcedCase(string words)
    {
        if (!ForceUpper && !ForceLower)
            return words;

        var letters = Locale.Instance.CurrentLocale.TextInfo;
        return TagOrWords.Replace(words, part =>
            part.Groups["tag"].Success ? part.Value : ForceUpper ? letters.ToUpper(part.Value) : letters.ToLower(part.Value));
    }

    private static void RefreshAll()
    {
        foreach (var label in sm_live.ToArray())
            label.CatchUp();
    }

    private void CatchUp()
    {
        if (m_shownRevision != StringTable.Instance.Revision && (Words is not null || LocalizationText is not null))
            RefreshText();
    }
}
