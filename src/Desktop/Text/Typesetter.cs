using Engine;
using Topten.RichTextKit;

namespace Desktop.Text;

/// <summary>Lays out texts with the theme's actual fonts.</summary>
internal sealed class Typesetter : ITypesetter
{
    private readonly Dictionary<string, Style> m_styles = [];

    /// <summary>PERF: the first text takes far longer than all others. Therefore a dummy text is laid out while the window opens.</summary>
    private readonly Task m_firstText = Task.Run(static () =>
    {
        var block = new TextBlock();
        block.AddText("Aa", new Style());
        block.Layout();
    });

    private Fonts? m_fonts;

    public TypesetText Set(in TypesetRequest request)
    {
        m_fonts ??= LoadFonts();
        var style = StyleOf(request.Style);
        var block = new TextBlock
        {
            FontMapper = m_fonts,
            MaxWidth = request.Width > 0 ? request.Width : null,
            MaxLines = request.MaxLines > 0 ? request.MaxLines : null,
            Alignment = request.Align switch { 0 => TextAlignment.Left, 1 => TextAlignment.Right, _ => TextAlignment.Center }
        };
        foreach (var run in request.Text.Runs)
        {
            var part = new Style
            {
                FontFamily = style.FontFamily, FontItalic = run.IsItalic,
                FontWeight = run.IsBold ? Math.Clamp(style.FontWeight + 200, 700, 900) : style.FontWeight,
                FontSize = run.SizeIn(request.FontSize), LineHeight = style.LineHeight, LetterSpacing = style.LetterSpacing
            };
            block.AddText(request.Text.Plain.AsSpan(run.First, run.Length), part);
        }
        block.Layout();
        return new DrawableText(block, request);
    }

    private Style StyleOf(string name)
    {
        if (m_styles.TryGetValue(name, out var style)) return style;
        var type = Theme.Type(name);
        return m_styles[name] = new() { FontFamily = type.Family, FontWeight = type.Weight, LineHeight = type.Line, LetterSpacing = type.Tracking };
    }

    private Fonts LoadFonts()
    {
        m_firstText.Wait();
        var fonts = new Fonts(Theme.FontChains);
        FontFallback.CharacterMatcher = fonts;
        var faces = Theme.TypeNames.Select(Theme.Type).Select(type => (type.Family, type.Weight)).Distinct().ToList();
        Task.Run(() => faces.ForEach(face => fonts.Open(face.Family, face.Weight)));
        return fonts;
    }
}
