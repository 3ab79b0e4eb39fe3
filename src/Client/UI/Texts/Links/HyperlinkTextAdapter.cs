using System.Text;
using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>Removes the link tags from a label's text, and remembers where the linked words are.</summary>
public sealed partial class HyperlinkTextAdapter(Label textComponent)
{
    private readonly Dictionary<string, List<(int First, int Last)>> m_charsIdForClass = [];
    private readonly Dictionary<string, List<List<Rect>>> m_areaForClass = [];
    private TextLayout? m_measured;

    public Label TextComponent => textComponent;

    /// <summary>The links by address, each with the indices of its first and last character in the text without link tags.</summary>
    public IReadOnlyDictionary<string, List<(int First, int Last)>> CharsIdForClass => m_charsIdForClass;

    /// <summary>The areas of the links by address, each with one rectangle per line, in the label's local space.</summary>
    public IReadOnlyDictionary<string, List<List<Rect>>> AreaForClass
    {
        get
        {
            if (m_measured != textComponent.Layout)
                UpdateCachedAreas();
            return m_areaForClass;
        }
    }

    [GeneratedRegex(@"<a href=(?<url>[^>\n\s]+)>(?<words>.*?)</a>", RegexOptions.Singleline)]
    private static partial Regex Link { get; }

    /// <returns>The text to show.</returns>
    public string OnBeforeValueChange(string? text)
    {
        m_charsIdForClass.Clear();
        m_measured = null;
        text ??= "";

        var shown = new StringBuilder();
        var read = 0;
        foreach (Match link in Link.Matches(text))
        {
            shown.Append(AsShown(text[read..link.Index]));
            var url = link.Groups["url"].Value.Replace("\"", "");
            var words = AsShown(link.Groups["words"].Value);
            m_charsIdForClass.TryAdd(url, []);
            m_charsIdForClass[url].Add((shown.Length, shown.Length + words.Length - 1));
            shown.Append(words);
            read = link.Index + link.Length;
        }

        if (textComponent.IsLive)
            SetUpButtons();
        return shown.Append(AsShown(text[read..])).ToString();
    }

    /// <summary>Creates a button for each address. Buttons for previous texts are switched off and kept.</summary>
    public void SetUpButtons()
    {
        var buttons = textComponent.Owner.Children.Select(child => child.Get<HyperlinkTextButton>()).OfType<HyperlinkTextButton>().ToList();
        foreach (var url in m_charsIdForClass.Keys.Except(buttons.Select(button => button.Owner.Name)).ToList())
            buttons.Add(new SceneObject(url, textComponent.Owner, withBox: true).Add<HyperlinkTextButton>());

        foreach (var button in buttons)
        {
            button.UrlString = button.Owner.Name;
            button.TargetText = this;
            button.Owner.Box!.Fill();
            button.Owner.IsActive = m_charsIdForClass.ContainsKey(button.UrlString);
        }
    }

    public static void OpenUrl(PointerEvent e) => OpenUrl(e.Pressed?.Get<HyperlinkTextButton>()?.UrlString);

    public static void OpenUrl(string? url) => HyperlinkController.OpenURL(url);

    public static Rect CreateBoundingRect(IEnumerable<TextCharacter> line)
    {
        var left = line.Min(one => one.Area.X);
        var right = line.Max(one => one.Area.X + one.Area.Width);
        return new(left, line.First().Area.Y, right - left + 1, line.First().Area.Height + 1);
    }

    public void UpdateCachedAreas()
    {
        var layout = m_measured = textComponent.Layout;
        m_areaForClass.Clear();
        foreach (var (url, links) in m_charsIdForClass)
        {
            m_areaForClass[url] = links.ConvertAll(link => layout.Characters
                .Where(one => one.Source >= link.First && one.Source <= link.Last && one.Area.Width > 0)
                .GroupBy(one => one.Baseline)
                .Select(CreateBoundingRect)
                .ToList());
        }
    }

    private string AsShown(string words) => textComponent.HasTags ? words : Verbatim.WithoutGuards(words);
}
