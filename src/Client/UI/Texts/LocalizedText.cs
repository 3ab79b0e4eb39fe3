using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>
/// The label of all screens. It remembers where its words come from, so that code can fill the gaps one by one and a change of
/// language reaches it: at once while it is live, else when it is next activated.
/// </summary>
public partial class LocalizedText : Label, ILocalizedText
{
    // PERF: one listener for all. Rows come and go while a list scrolls, and an event would copy its subscribers each time.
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
        set => (field, Words) = (value, null);
    }

    /// <summary>In place of a key: words that code puts together, such as a number. Asked at each refresh.</summary>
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

    /// <summary>Words that are set here stay as they are in every language: the label forgets its key.</summary>
    public override string Text
    {
        get => base.Text;
        set
        {
            LocalizationText = null;
            Show(value);
        }
    }

    /// <summary>A tag, or a run of text up to the next one.</summary>
    [GeneratedRegex("(?<tag><[^<>\u2060]*>)|<?[^<]+")]
    private static partial Regex TagOrWords { get; }

    public virtual void RefreshText()
    {
        m_shownRevision = StringTable.Instance.Revision;
        Render(GenerateDisplayString());
    }

    /// <summary>A text without values is shown as it stands in the table.</summary>
    public string GenerateDisplayString() =>
        Words is not null ? Words() ?? ""
        : LocalizationText.IsNullOrEmpty() ? ""
        : MadLibs.Empty ? LocalizationText.Text
        : LocalizationText.GetStringWithFormat(MadLibs);

    protected virtual void Render(string words) => Show(InForcedCase(words));

    /// <summary>Puts finished words on the screen, and keeps the key.</summary>
    protected virtual void Show(string words) => base.Text = HasTags ? words : Verbatim.WithoutGuards(words ?? "");

    /// <summary>What has no section, such as a "+", is no key.</summary>
    protected override void TakeAuthored(string text)
    {
        if (new LocalizationText(text) is var key && key.IsNullOrEmpty())
        {
            Text = text;
            return;
        }
        LocalizationText = key;
        RefreshText();

        // The attributes that follow may force a case: it looks again when it is first activated.
        m_shownRevision = -1;
    }

    protected override void OnCopied(Label source)
    {
        var from = (LocalizedText)source;
        LocalizationText = from.LocalizationText;
        Words = from.Words;
        m_shownRevision = from.m_shownRevision;
        (ForceUpper, ForceLower) = (from.ForceUpper, from.ForceLower);
        foreach (var argument in from.MadLibs.ArgumentList)
            MadLibs.AddArg(argument.Token, argument.Value);
    }

    protected override void OnActivated()
    {
        sm_live.Add(this);
        CatchUp();
    }

    protected override void OnDeactivated() => sm_live.Remove(this);

    /// <summary>Tags keep their case: they would be no tags in another.</summary>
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
