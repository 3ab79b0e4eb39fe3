using System.Text;
using Engine;
using SkiaSharp;
using Topten.RichTextKit;
using TextLine = Engine.TextLine;

namespace Desktop.Text;

/// <summary>A text whose layout is finished. It can be drawn in any colour without allocating anything.</summary>
internal sealed class DrawableText : TypesetText
{
    private readonly record struct Part(SKTextBlob Letters, Color? Color);

    /// <summary>The character with which the text library replaces line breaks.</summary>
    private const int LineEnd = 0x2029;

    private readonly TextBlock m_block;
    private readonly MarkedText m_text;
    private Part[]? m_parts;

    public DrawableText(TextBlock block, in TypesetRequest request)
    {
        m_block = block;
        m_text = request.Text;
        Size = new(block.MeasuredWidth, block.MeasuredHeight);
        ColumnWidth = request.Width > 0 ? request.Width : Size.X;
        IsCut = block.MeasuredLength < block.Length || block.Lines.Skip(1).Any(line => IsInWord(line.Start));
    }

    /// <summary>Draws the whole text. The upper left corner of the column is at the origin.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint, Color color)
    {
        // If the text was truncated, the dots at its end are only contained in the runs of their line.
        m_parts ??= [.. m_block.Lines.SelectMany(line => line.Runs).Where(IsShown)
            .SelectMany(run => Letters(run, _ => true) is { } letters ? (Part[])[new(letters, ColorOf(run))] : [])];
        foreach (var part in m_parts)
        {
            paint.Color = (part.Color is { } own ? own with { A = own.A * color.A } : color).ToSkia();
            canvas.DrawText(part.Letters, 0, 0, paint);
        }
    }

    /// <summary>Draws only some of the characters. For texts that are revealed step by step, and for letters that move separately.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint, Color color, int first, int count, bool withOwnColors = true)
    {
        foreach (var run in m_block.FontRuns)
        {
            if (!IsShown(run) || run.End <= first || run.Start >= first + count) continue;
            using var letters = Letters(run, character => character >= first && character < first + count);
            if (letters == null) continue;
            paint.Color = (withOwnColors && ColorOf(run) is { } own ? own with { A = own.A * color.A } : color).ToSkia();
            canvas.DrawText(letters, 0, 0, paint);
        }
    }

    public override void List(List<TextLine> lines, List<TextCharacter> characters)
    {
        foreach (var line in m_block.Lines)
        {
            var baseline = -line.YCoord - line.BaseLine;
            lines.Add(new(line.Start, baseline, line.Height));
            foreach (var run in line.Runs)
            {
                if (!IsShown(run)) continue;
                for (var i = run.Start; i < run.End; i++)
                {
                    var letter = run.CodePoints[i - run.Start];
                    float from = run.GetXCoordOfCodePointIndex(i), to = letter < ' ' || letter == LineEnd ? from : EndOf(run, i);
                    var isBlank = letter < ' ' || Rune.IsValid(letter) && Rune.IsWhiteSpace((Rune)letter);
                    // In right-to-left texts, a letter ends to the left of where it begins.
                    var area = new Rect(MathF.Min(from, to), -line.YCoord - line.Height, MathF.Abs(to - from), line.Height);
                    characters.Add(new(characters.Count, !isBlank, area, baseline));
                }
            }
        }
        // Characters that didn't fit get an empty box after the last letter.
        var last = characters.Count > 0 ? characters[^1] : default;
        var end = last.Area with { X = last.Area.X + last.Area.Width, Width = 0 };
        while (characters.Count < m_block.Length) characters.Add(new(characters.Count, false, end, last.Baseline));
    }

    /// <summary>Returns where a character ends. If the font combines several letters, as in "fi", the first one has the whole width.</summary>
    private static float EndOf(FontRun run, int index)
    {
        if (!run.Clusters.AsSpan().Contains(index)) return run.GetXCoordOfCodePointIndex(index);
        do index++;
        while (index < run.End && !run.Clusters.AsSpan().Contains(index));
        return run.GetXCoordOfCodePointIndex(index);
    }

    /// <summary>Whether a line break splits a word that is wider than the column. Chinese and the like can be broken anywhere.</summary>
    private bool IsInWord(int place)
    {
        return IsPart(place - 1) && (IsPart(place) || m_block.CodePoints[place] is '.' or ',' or ';' or ':' or '!' or '?');
        bool IsPart(int at) => m_block.CodePoints[at] is var letter && letter < 0x2E80 && Rune.IsValid(letter) && Rune.IsLetterOrDigit((Rune)letter);
    }

    private static bool IsShown(FontRun run) => run.RunKind != FontRunKind.TrailingWhitespace || run.Glyphs.Length > 0;

    private Color? ColorOf(FontRun run)
    {
        if (m_text.Runs.Count == 1) return m_text.Runs[0].Color;
        var at = m_block.CodePointToCharacterIndex(run.Start);
        foreach (var part in m_text.Runs)
            if (at < part.First + part.Length) return part.Color;
        return null;
    }

    /// <summary>Returns the requested glyphs without line breaks, for which no font has a glyph. Null if there are none.</summary>
    private static SKTextBlob? Letters(FontRun run, Predicate<int> which)
    {
        using var font = new SKFont(run.Typeface, run.Style.FontSize) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, Subpixel = true };
        var shown = Enumerable.Range(0, run.Glyphs.Length)
            .Where(i => which(run.Clusters[i]) && run.CodePoints[run.Clusters[i] - run.Start] is not (LineEnd or '\n')).ToArray();
        if (shown is []) return null;
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(shown.Select(i => run.Glyphs[i]).ToArray(), font, shown.Select(i => run.GlyphPositions[i]).ToArray());
        return builder.Build();
    }
}
